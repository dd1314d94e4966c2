import type { MinorRefundForm } from '@/api/wallet'

/** Each holds the addresses of its pictures, joined by ",". */
export type Proofs = Pick<
  MinorRefundForm,
  'householdPhotoGuardian' | 'householdPhotoUnder' | 'birthCertificate' | 'otherMaterials'
>

export type ProofKind = 1 | 2 | 3

interface Proof {
  /** Its row among the kinds. */
  name: string
  title: string
  /** Chooses the storage's folder. */
  folder: string
  uploaders: { label: string; field: keyof Proofs; max: number; hint: string }[]
}

/** What shows that somebody is a minor's guardian. */
export const proofKinds: Record<ProofKind, Proof> = {
  1: {
    name: '户口本照片',
    title: '户口本照片证明',
    folder: '户口本监护人页',
    uploaders: [
      {
        label: '户口本监护人页',
        field: 'householdPhotoGuardian',
        max: 1,
        hint: '请上传户口本监护人页面，要求图片清晰、完整、无遮挡',
      },
      {
        label: '户口本未成年页',
        field: 'householdPhotoUnder',
        max: 1,
        hint: '请上传户口本未成年页面，要求图片清晰、完整、无遮挡。',
      },
    ],
  },
  2: {
    name: '出生证明',
    title: '出生证明',
    folder: '出生证明',
    uploaders: [
      {
        label: '未成年出生证明',
        field: 'birthCertificate',
        max: 1,
        hint: '请提交未成年出生医学证明文件，要求图片完整，未成年、监护人、出生证编号等信息清晰无遮挡',
      },
    ],
  },
  3: {
    name: '其他关系证明材料',
    title: '其他关系证明材料',
    folder: '其他关系证明材料',
    uploaders: [
      {
        label: '其他关系证明材料',
        field: 'otherMaterials',
        max: 4,
        hint: '请提交户籍所在地派出所/村委会等出具的关系证明，要求未成年与监护人姓名、身份证号、关系信息清晰明确',
      },
    ],
  },
}

export const proofsIn = (form: Partial<Proofs> = {}): Proofs => ({
  householdPhotoGuardian: form.householdPhotoGuardian ?? '',
  householdPhotoUnder: form.householdPhotoUnder ?? '',
  birthCertificate: form.birthCertificate ?? '',
  otherMaterials: form.otherMaterials ?? '',
})

export const picturesIn = (...fields: string[]) => fields.join(',').split(',').filter(Boolean)

/** How many pictures there are of all kinds. */
export const countProofs = (form: Proofs) => picturesIn(...Object.values(proofsIn(form))).length
