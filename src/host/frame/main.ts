import { createApp } from 'vue'
import DeviceFrame from './DeviceFrame.vue'
import './frame.css'

createApp(DeviceFrame).mount('#device')
