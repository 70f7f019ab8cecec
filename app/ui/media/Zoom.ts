import { ignoreNextClick } from './ignoreNextClick'

interface Point {
  x: number
  y: number
}

export interface ZoomActions {
  onTap?: () => void
  onLongPress?: () => void
  /** Called when the image was pulled up or down far enough to close the viewer. */
  onPullAway?: () => void
  /** Called when the image was moved past its left (-1) or right (1) edge, to show the next image there. */
  onSwipe?: (direction: -1 | 1) => void
}

interface ZoomOptions {
  maxScale?: number
  /** Whether a double tap zooms. `onTap` is then delayed, because a second tap may follow. */
  zoomsByTaps?: boolean
}

const usualScale = 2.5
const longPressMs = 500
const doubleTapMs = 260
/** In pixels. A finger that moves further is not tapping. */
const slack = 8
const pullAwayDistance = 110
const turnDistance = 60
const glideMs = 260
/**
 * In pixels per second. A zoomed image released at this speed moves on by `flingDistance`. An image without zoom closes the
 * viewer if it is flung up or down.
 */
const flingSpeed = 400
const flingDistance = 100
/** The speed of a finger is measured over this period. */
const trailMs = 100

const middleOf = (points: Point[]): Point => ({
  x: points.reduce((sum, { x }) => sum + x, 0) / points.length,
  y: points.reduce((sum, { y }) => sum + y, 0) / points.length,
})
const clamp = (value: number, limit: number) => Math.max(-limit, Math.min(limit, value))
/** Past its limit, an image follows the finger only half the distance. */
const dampen = (value: number, limit: number) => clamp(value, limit) + (value - clamp(value, limit)) / 2
/** Returns the new position of an image at `position` that is enlarged by `factor`, so that the point at `from` moves to `to`. */
const positionAfterGrowing = (position: Point, factor: number, from: Point, to = from): Point => ({
  x: to.x - (from.x - position.x) * factor,
  y: to.y - (from.y - position.y) * factor,
})

/**
 * Moves an image with the fingers. A pinch or a double tap zooms. One finger moves a zoomed image. An image without zoom can be
 * pulled away, and the scroller around it handles swipes to the next image.
 */
export class Zoom {
  actions: ZoomActions = {}
  private readonly maxScale: number
  private readonly zoomsByTaps: boolean
  private frame!: HTMLElement
  private scale = 1
  private position: Point = { x: 0, y: 0 }
  private readonly fingers = new Map<number, Point>()
  /** The state from which `move` measures. Updated when a finger is put down or lifted, and while a pinch is past its limit. */
  private start = { scale: 1, position: this.position, middle: this.position, spread: 0 }
  /** The middle between the fingers of the last pinch. */
  private pinchMiddle = this.position
  private isTap = false
  /** Whether the touch may show the next image. False once a second finger has touched, because the user is zooming. */
  private mayTurn = false
  private trail: (Point & { time: number })[] = []
  private tapTimer = 0
  private pressTimer = 0

  constructor({ maxScale = usualScale, zoomsByTaps = true }: ZoomOptions = {}) {
    this.maxScale = maxScale
    this.zoomsByTaps = zoomsByTaps
  }

  connect = (frame: HTMLElement | null) => {
    if (!frame) return
    this.frame = frame
    const abortController = new AbortController()
    const { signal } = abortController
    frame.addEventListener('pointerdown', this.down, { signal })
    frame.addEventListener('pointermove', this.move, { signal })
    frame.addEventListener('pointerup', this.up, { signal })
    frame.addEventListener('pointercancel', this.cancel, { signal })
    frame.addEventListener('contextmenu', (event) => event.preventDefault(), { signal })
    this.fingers.clear() // a finger that still touches the previous frame fires no `pointerup` here
    this.reset()
    return () => {
      abortController.abort()
      clearTimeout(this.tapTimer)
      clearTimeout(this.pressTimer)
    }
  }

  reset = () => {
    this.scale = 1
    this.position = { x: 0, y: 0 }
    this.fade(0)
    this.place()
  }

  /** Returns the position of a finger relative to the centre of the frame. */
  private pointOf({ clientX, clientY }: PointerEvent): Point {
    const { left, top, width, height } = this.frame.getBoundingClientRect()
    return { x: clientX - left - width / 2, y: clientY - top - height / 2 }
  }

  /** The size of the image without zoom. At the scale `sharpest`, one pixel of the image is one pixel of the screen. */
  private get size() {
    const { clientWidth, clientHeight } = this.frame
    const { naturalWidth = 0, naturalHeight = 0 } = this.frame.querySelector('img') ?? {}
    const fit = naturalWidth ? Math.min(clientWidth / naturalWidth, clientHeight / naturalHeight) : 0
    return { width: naturalWidth * fit || clientWidth, height: naturalHeight * fit || clientHeight, sharpest: fit && 1 / fit }
  }

  /** How far the image can be moved from the centre before its edge becomes visible. */
  private get maxOffset(): Point {
    const { width, height } = this.size
    return {
      x: Math.max(0, (width * this.scale - this.frame.clientWidth) / 2),
      y: Math.max(0, (height * this.scale - this.frame.clientHeight) / 2),
    }
  }

  /**
   * Returns `scale`, or a higher scale if the image would still be too small to read. A long, narrow image then fills the width
   * of the screen. A wide, flat one fills its height, but does not exceed its original size.
   */
  private atLeastReadable(scale: number) {
    const { clientWidth, clientHeight } = this.frame
    const { width, height, sharpest } = this.size
    return Math.max(scale, clientWidth / width, Math.min(clientHeight / height, sharpest))
  }
  private get scaleLimit() {
    return this.atLeastReadable(this.maxScale)
  }

  private down = (event: PointerEvent) => {
    if (event.pointerType === 'mouse') this.frame.setPointerCapture(event.pointerId)
    this.fingers.set(event.pointerId, this.pointOf(event))
    this.isTap = this.fingers.size === 1
    this.mayTurn = this.isTap
    clearTimeout(this.pressTimer)
    if (this.isTap) this.pressTimer = window.setTimeout(this.longPress, longPressMs)
    this.begin(event)
  }

  private longPress = () => {
    this.isTap = false
    this.fingers.clear()
    if (!this.actions.onLongPress) return
    ignoreNextClick()
    this.actions.onLongPress()
  }

  private begin({ timeStamp }: PointerEvent) {
    const points = [...this.fingers.values()]
    const [firstFinger, secondFinger] = points
    const spread = firstFinger && secondFinger ? Math.hypot(firstFinger.x - secondFinger.x, firstFinger.y - secondFinger.y) : 0
    this.start = { scale: this.scale, position: this.position, middle: middleOf(points), spread }
    this.trail = [{ ...this.start.middle, time: timeStamp }]
  }

  private move = (event: PointerEvent) => {
    if (!this.fingers.has(event.pointerId)) return
    this.fingers.set(event.pointerId, this.pointOf(event))
    const { start } = this
    const [firstFinger, secondFinger] = [...this.fingers.values()]
    const currentMiddle = middleOf([...this.fingers.values()])
    const [x, y] = [currentMiddle.x - start.middle.x, currentMiddle.y - start.middle.y]
    if (Math.hypot(x, y) < slack && this.isTap) return
    this.isTap = false
    clearTimeout(this.pressTimer)
    this.trail.push({ ...currentMiddle, time: event.timeStamp })

    if (firstFinger && secondFinger) {
      const wantedScale = (start.scale * Math.hypot(firstFinger.x - secondFinger.x, firstFinger.y - secondFinger.y)) / start.spread
      this.scale = Math.max(0.6, Math.min(wantedScale, this.scaleLimit * 1.3))
      this.position = positionAfterGrowing(start.position, this.scale / start.scale, start.middle, currentMiddle)
      this.pinchMiddle = currentMiddle
      // Past the limit, measures anew from here, so that the image reacts at once when the fingers reverse.
      if (this.scale !== wantedScale) this.begin(event)
    } else if (this.scale > 1) {
      this.position = { x: dampen(start.position.x + x, this.maxOffset.x), y: dampen(start.position.y + y, this.maxOffset.y) }
    } else {
      this.position = Math.abs(x) > Math.abs(y) ? { x, y: 0 } : { x: 0, y }
      this.fade(this.position.y)
    }
    this.place('')
  }

  private up = (event: PointerEvent) => {
    if (!this.fingers.delete(event.pointerId)) return
    clearTimeout(this.pressTimer)
    if (this.fingers.size > 0) return this.begin(event)
    if (this.isTap) return this.tap(this.pointOf(event))

    const fling = this.flingOf(event.timeStamp)
    const overshoot = this.position.x - clamp(this.position.x, this.maxOffset.x)
    if (this.mayTurn && Math.abs(overshoot) > turnDistance) this.actions.onSwipe?.(overshoot > 0 ? -1 : 1)
    const isFlungAway = fling.y * this.position.y > 0 && Math.abs(fling.y) > Math.abs(fling.x)
    const isPulledAway = this.scale === 1 && (Math.abs(this.position.y) > pullAwayDistance || isFlungAway)
    if (isPulledAway && this.actions.onPullAway) return this.actions.onPullAway()
    this.position = { x: this.position.x + fling.x, y: this.position.y + fling.y }
    this.settle()
  }

  /** Returns how far the image moves on after the finger has left. */
  private flingOf(releasedAt: number): Point {
    const trail = this.trail.filter(({ time }) => releasedAt - time < trailMs)
    const [firstPoint, lastPoint] = [trail[0], trail.at(-1)]
    if (!firstPoint || !lastPoint || firstPoint === lastPoint) return { x: 0, y: 0 }
    const [x, y] = [lastPoint.x - firstPoint.x, lastPoint.y - firstPoint.y]
    const distance = Math.hypot(x, y)
    const isQuick = (distance / (lastPoint.time - firstPoint.time)) * 1000 >= flingSpeed
    return isQuick ? { x: (x / distance) * flingDistance, y: (y / distance) * flingDistance } : { x: 0, y: 0 }
  }

  private cancel = () => {
    this.fingers.clear()
    clearTimeout(this.pressTimer)
    this.settle()
  }

  private tap(point: Point) {
    if (!this.zoomsByTaps) return this.actions.onTap?.()
    if (this.tapTimer) {
      clearTimeout(this.tapTimer)
      this.tapTimer = 0
      return this.zoomAt(point)
    }
    this.tapTimer = window.setTimeout(() => {
      this.tapTimer = 0
      this.actions.onTap?.()
    }, doubleTapMs)
  }

  private zoomAt(point: Point) {
    if (this.scale > 1) return this.reset()
    this.scale = this.atLeastReadable(usualScale)
    this.position = positionAfterGrowing(this.position, this.scale, point)
    this.settle()
  }

  private settle() {
    const scale = Math.max(1, Math.min(this.scale, this.scaleLimit))
    const { x, y } = positionAfterGrowing(this.position, scale / this.scale, this.pinchMiddle)
    this.scale = scale
    this.position = { x: clamp(x, this.maxOffset.x), y: clamp(y, this.maxOffset.y) }
    this.fade(0)
    this.place()
  }

  /** Makes the background of the viewer transparent while the image is pulled away. Its style sheet uses `--pulled`. */
  private fade(distance: number) {
    const viewer = this.frame.closest<HTMLElement>('[role=dialog]')
    viewer?.style.setProperty('--pulled', String(Math.min(1, Math.abs(distance) / 300)))
  }

  private place(transition = `transform ${glideMs}ms var(--glide)`) {
    const { style } = this.frame.firstElementChild as HTMLElement
    style.transition = transition
    style.transform = `translate(${this.position.x}px, ${this.position.y}px) scale(${this.scale})`
    this.frame.style.touchAction = this.scale > 1 ? 'none' : 'pan-x'
  }
}
