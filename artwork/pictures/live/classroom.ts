import { badge, picture } from '../../kinds'
import { ink, red, silver, slate, white } from '../../palette'
import { box, circle, symbol, text } from '../../parts'
import { clip, emptyStage } from '../../world/clips'
import { onVideo, tool } from './room'

const switchedOff = (name: string) =>
  badge(name, { size: 96, color: red, ground: white, round: true })

export default {
  'sorvek/videos/close.png': onVideo('ph:x'),
  'sorvek/videos/more.png': onVideo('ph:dots-three-bold'),
  'sorvek/videos/clear.png': tool('ph:broom'),
  'sorvek/videos/jb.png': tool('ph:warning'),
  'sorvek/videos/flip.png': tool('ph:camera-rotate'),
  'sorvek/videos/voice.png': tool('ph:microphone'),
  'sorvek/videos/voice1.png': switchedOff('ph:microphone-slash'),
  'sorvek/videos/sxt.png': tool('ph:video-camera'),
  'sorvek/videos/sxt1.png': switchedOff('ph:video-camera-slash'),
  // What the simulated phone's two cameras see during a lesson.
  'sorvek/phone/camera/training.jpg': clip('tree-f-owner@1500'),
  'sorvek/phone/camera/room.jpg': emptyStage('owner'),
  // What the coach sees while the camera is off. It is cropped to any window.
  'sorvek/empty/carm.png': picture(
    540,
    960,
    box(0, 0, 540, 960, { fill: ink }),
    circle(270, 420, 120, { fill: slate }),
    symbol('ph:video-camera-slash-fill', { x: 270, y: 420, size: 124, color: white }),
    text('摄像头已关', 270, 650, { size: 64, color: silver, align: 'middle', bold: false }),
  ),
}
