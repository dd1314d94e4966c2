/** The assistant's chat. The app shows it in a web view, and hands it an option in the address. */
import { createApp } from 'vue'
import { optionIn } from '@/features/health/aiChatOption'
import '../page.css'
import AssistantChat from './AssistantChat.vue'

// By itself it would say what somebody wrote into a link, and hand on what it is asked.
const option = parent !== self && optionIn(location.hash)
if (option) createApp(AssistantChat, { option }).mount('#app')
else document.querySelector('#app')!.textContent = '请在 Sorvek 中打开 AI 助手'
