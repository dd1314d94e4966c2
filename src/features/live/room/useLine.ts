import { ref } from 'vue'
import { typedSince } from '@/common/typedSince'
import { useSubmit } from '@/composables/useSubmit'
import { toast } from '@/host/overlays'

/** The line that the user types into a room. It stays in its field until `send` has succeeded. */
export function useLine(send: (content: string) => Promise<unknown>) {
  const messageContent = ref('')

  const { submit: sendTextMessage } = useSubmit(async () => {
    const content = messageContent.value
    if (content.trim()) await send(content)
    else toast('不能发送空消息哦')
    messageContent.value = typedSince(content, messageContent.value)
  })

  return { messageContent, sendTextMessage }
}
