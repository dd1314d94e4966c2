import { addControls, device } from '../device'
import { createOverlay } from '../overlays'
import type { Grant, Guard, Permission } from '../permissions'
import { isIos } from '../system'

declare module '../device' {
  interface Device {
    permissions: Partial<Record<Permission, Grant>>
    /** Answers the system's permission dialogs in place of the user; `fail`: none can be shown. */
    permissionAnswer: 'ask' | 'allow' | 'refuse' | 'fail'
    /** The app is as after its installation: nobody was asked for anything. */
    forgetPermissions: () => void
  }
}

addControls({
  permissions: {},
  permissionAnswer: 'ask',
  forgetPermissions: () => void (device.permissions = {}),
})

/** Shows the system's dialog for one permission until the user has decided. */
async function decide(permission: Permission): Promise<Grant> {
  const isSecondTime = device.permissions[permission] === 'refused'
  const refusal = isIos() || isSecondTime ? 'never' : 'refused'
  if (device.permissionAnswer === 'allow') return 'allowed'
  if (device.permissionAnswer === 'refuse') return refusal

  const { default: card } = await import('./PermissionDialog.vue')
  // What the app shows meanwhile stands between the two: in the light, and under the dialog.
  const shade = createOverlay({ background: 'var(--mask-light)' })
  return new Promise((answer) => {
    const onAnswer = (grant?: Grant) => {
      dialog.close()
      shade.close()
      answer(grant ?? refusal)
    }
    const dialog = createOverlay({
      background: 'transparent',
      card,
      ofSystem: true,
      props: { permission, isSecondTime, onAnswer },
      onBack: isIos() ? 'held' : () => onAnswer(),
    })
    shade.show()
    dialog.show()
  })
}

export const simulatedGuard: Guard = {
  grant: (permission) => device.permissions[permission],
  ask: async (permission) => void (device.permissions[permission] = await decide(permission)),
  isBroken: () => device.permissionAnswer === 'fail',
}
