/** For trying a streaming host out: pushes this device's camera and microphone to a test stream. */
import { settings } from '@/settings'
import './page.css'
import { loadLibrary, testPusher } from './testPusher'

const status = document.querySelector('p')!
const push = testPusher(settings.webPush, loadLibrary, (text) => (status.textContent = text))

document.querySelector('button')!.addEventListener('click', push)
void push()
