import { ddDel, ddGroup, type DriftNoteChat } from '@/api/driftNotes'
import { clearMessages, removeConversation } from '@/chat/connect'
import { useSubmit } from '@/composables/useSubmit'
import { usePage } from '@/host/pages'

/** Ms after which the chat engine counts as silent. */
const patience = 8000

/** Deletes a conversation: its messages first, so that the next one doesn't bring them back. */
export function useRemoval(onRemoved: (takeId: string) => void) {
  const { pageTimer } = usePage()

  const isDone = (ask: (answer: (outcome: { code: number }) => void) => void) =>
    new Promise<boolean>((resolve) => {
      pageTimer(patience, () => resolve(false))
      ask(({ code }) => resolve(code === 0))
    })

  return useSubmit(async ({ id, groupChat }: DriftNoteChat) => {
    const chat = { type: 2, targetId: groupChat || (await ddGroup({ id })).groupChat } as const
    const everywhere = { ...chat, timestamp: 0, policy: 2 }
    if (!(await isDone((answer) => clearMessages(everywhere, answer)))) return
    if (!(await isDone((answer) => removeConversation(chat, answer)))) return
    await ddDel({ id })
    onRemoved(id)
  })
}
