/** The page behind a shared workout's link: for any browser, without the app and without a login. */
import { createApp } from 'vue'
import '../page.css'
import ShareView from './ShareView.vue'

createApp(ShareView).mount('#app')
