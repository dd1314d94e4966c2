import { createApp } from 'vue'
import { isForTrial, isOnPhone } from '../backing'
import DeviceFrame from './DeviceFrame.vue'
import './frame.css'

// Nothing in it is real, not even a call for help: a link mustn't lead somebody's phone here.
if (isOnPhone && !isForTrial) location.replace('/')
else createApp(DeviceFrame).mount('#device')
