import type { FieldProps, FieldRule } from 'vant'
import type { InvoiceRequest } from '@/api/mine'
import { isMobile, mobileIn } from '@/common/checks'

export type TitleKind = InvoiceRequest['invoiceTitle']

export type Entries = Omit<
  InvoiceRequest,
  'invoiceType' | 'invoiceTitle' | 'amount' | 'orderNos' | 'source'
>

interface Field {
  label: string
  name: keyof Entries
  placeholder: string
  input?: Partial<FieldProps>
  /** Only what is required has any. */
  rules?: FieldRule[]
}

const filled: FieldRule[] = [
  { validator: (text = '') => text.trim() !== '', message: '请填写', trigger: 'onSubmit' },
]

const always: FieldRule['trigger'] = ['onChange', 'onBlur', 'onSubmit']

const phone: Field = {
  label: '手机号码',
  name: 'phone',
  placeholder: '请输入接收发票信息的手机号码',
  input: { type: 'digit', formatter: mobileIn },
  rules: [
    { required: true, message: '请输入手机号', trigger: always },
    { validator: isMobile, message: '手机号码不正确', trigger: always },
  ],
}

/** What an invoice must say of a company (1) and of a person (2). */
export const fieldsOf: Record<TitleKind, Field[]> = {
  1: [
    { label: '抬头名称', name: 'titleName', placeholder: '请输入抬头名称', rules: filled },
    { label: '企业税号', name: 'firmTaxNo', placeholder: '纳税人识别号', rules: filled },
    phone,
    { label: '开户银行', name: 'bankName', placeholder: '选填' },
    { label: '银行账号', name: 'bankAccount', placeholder: '选填' },
    { label: '企业地址', name: 'firmAddress', placeholder: '选填' },
    { label: '企业电话', name: 'firmPhone', placeholder: '选填' },
  ],
  2: [{ label: '姓名', name: 'titleName', placeholder: '请输入姓名', rules: filled }, phone],
}
