import type { CSSProperties } from 'vue'
import type { Widget } from '../carrierLogin'
import { rpx } from '../system'

/** The phone's own pixels are 2 rpx each. */
export const px = (length: string | number) => rpx(Number(length) * 2)
export const shipped = (picture: string | number) => `url("/${picture}")`

export const place = (
  part: Partial<Record<'top' | 'left' | 'width' | 'height', string | number>>,
) =>
  Object.fromEntries(
    (['top', 'left', 'width', 'height'] as const)
      .filter((side) => part[side] !== undefined)
      .map((side) => [side, px(part[side]!)]),
  )

export const widgetStyle = (widget: Widget): CSSProperties => ({
  ...place(widget),
  color: widget.textColor,
  backgroundImage: shipped(widget.backgroundImage),
  fontSize: widget.textSize && px(widget.textSize),
})
