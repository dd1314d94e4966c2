import 'virtual:uno.css'
import './styles/base.css'
import './styles/app.css'
import { createPinia } from 'pinia'
import { createApp } from 'vue'
import App from './App.vue'
import { disconnect } from './chat/connect'
import { resetSession } from './common/resetSession'
import { configureRequests } from './config/request'

const app = createApp(App).use(createPinia())
// A fault in one place is reported like any other, and the rest of the app goes on.
app.config.errorHandler = (fault) => reportError(fault)
configureRequests({
  onLoginExpired() {
    // Else the old user's messages would go on arriving.
    disconnect({ receivePush: false })
    void resetSession('expired')
  },
})
app.mount('#app')
