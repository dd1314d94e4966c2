import { createApp } from 'vue'
import DeviceFrame from './DeviceFrame.vue'

createApp(DeviceFrame).mount('#device')
