/** A desk has no touch screen: there the mouse swipes. */
if (!('ontouchstart' in window)) void import('@vant/touch-emulator')
