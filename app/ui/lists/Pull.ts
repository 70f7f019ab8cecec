import { observable } from 'mobx'
import { wait } from '../../platform/wait'

export type HeaderState = 'idle' | 'canRefresh' | 'refreshing' | 'completed' | 'failed'

/** The height of the header, and how far it is pulled before letting go refreshes. */
const headerHeight = 60
/** How far past its end a list is pulled before letting go loads. */
const footerTrigger = 15
/** However long the finger's way, the list follows no further than this. */
const farthest = 180
const resultShowsMs = 100
const closingMs = 240

interface PullActions {
  /** What pulling down does; nothing where it is off. Answers false when it failed. */
  refresh?: () => Promise<unknown>
  /** What pulling up at the end does, while there is more. */
  loadMore?: () => unknown
}

interface Point {
  clientX: number
  clientY: number
}

interface Touch {
  x: number
  y: number
  target: Element | null
  /** What it began as. */
  isVertical?: boolean
}

/** Lets a list follow the finger past its top and its end. As long as there is something to scroll, the browser does it. */
export class Pull {
  @observable accessor header: HeaderState = 'idle'
  @observable accessor canLoad = false
  actions: PullActions = {}
  /** Holds the scroller, and is moved with it. */
  private moved!: HTMLElement
  private scroller!: HTMLElement
  private distance = 0
  private touch: Touch | null = null
  private following = new AbortController()
  private pulling: { down: boolean; from: number; y: number } | null = null

  connect = (scroller: HTMLElement | null) => {
    if (!scroller) return
    this.scroller = scroller
    this.moved = scroller.parentElement!
    const ending = new AbortController()
    const { signal } = ending
    const { moved } = this

    const touched = ({ touches, target }: TouchEvent) => {
      if (touches.length !== 1) return
      this.begin(target, touches[0]!)
      this.followGone(target as HTMLElement)
    }
    moved.addEventListener('touchstart', touched, { signal, passive: true })
    moved.addEventListener('touchend', () => this.end(true), { signal })
    moved.addEventListener('touchcancel', () => this.end(false), { signal })
    this.listenToMoves(signal)

    moved.addEventListener('pointerdown', (event) => event.pointerType === 'mouse' && this.begin(event.target, event), { signal })
    moved.addEventListener(
      'pointermove',
      (event) => event.pointerType === 'mouse' && this.move(event) && moved.setPointerCapture(event.pointerId),
      { signal },
    )
    moved.addEventListener('pointerup', (event) => event.pointerType === 'mouse' && this.end(true), { signal })
    return () => ending.abort()
  }

  /** What is drawn anew under the finger leaves the page, and takes the rest of the touch along. */
  private followGone(target: HTMLElement) {
    this.following.abort()
    this.following = new AbortController()
    const options = { signal: this.following.signal, passive: true }
    target.addEventListener('touchmove', ({ touches }) => target.isConnected || this.move(touches[0]!), options)
    target.addEventListener('touchend', () => target.isConnected || this.end(true), options)
    target.addEventListener('touchcancel', () => target.isConnected || this.end(false), options)
  }

  /** The browser waits for a listener that may forbid it to scroll, so there is one only where there is an edge to pull at. */
  private listenToMoves(signal: AbortSignal) {
    const onMove = (event: TouchEvent) => {
      if (this.move(event.touches[0]!) && event.cancelable) event.preventDefault()
    }
    let passive: boolean | null = null
    const choose = () => {
      const isWithin = this.scroller.scrollTop > 0 && !this.isAtEnd
      if (isWithin === passive) return
      passive = isWithin
      this.moved.removeEventListener('touchmove', onMove)
      this.moved.addEventListener('touchmove', onMove, { passive, signal })
    }
    this.scroller.addEventListener('scroll', choose, { passive: true, signal })
    choose()
  }

  private get isAtEnd() {
    const { scrollTop, clientHeight, scrollHeight } = this.scroller
    return scrollTop + clientHeight >= scrollHeight - 1
  }

  /** Whether nothing between the touch and the list can still scroll up. */
  private get isAtTop() {
    for (let element = this.touch!.target; element && element !== this.moved; element = element.parentElement)
      if (element.scrollTop > 0) return false
    return true
  }

  private begin(target: EventTarget | null, { clientX, clientY }: Point) {
    this.touch = { x: clientX, y: clientY, target: target as Element }
  }

  /** Answers whether the movement is ours. */
  private move({ clientX, clientY }: Point): boolean {
    if (!this.touch || (!this.pulling && !this.takeOver(clientX, clientY))) return false
    const { down, from, y } = this.pulling!
    const way = clientY - y
    const distance = from + Math.sign(way) * farthest * (1 - Math.exp(-Math.abs(way) / farthest))
    this.place(down ? Math.max(distance, 0) : Math.min(distance, 0))
    if (this.header === 'idle' || this.header === 'canRefresh') this.header = this.distance > headerHeight ? 'canRefresh' : 'idle'
    this.canLoad = this.distance < -footerTrigger
    return true
  }

  private takeOver(x: number, y: number) {
    const touch = this.touch!
    const [across, along] = [Math.abs(x - touch.x), y - touch.y]
    if (Math.max(across, Math.abs(along)) < 4) return false
    touch.isVertical ??= across <= Math.abs(along)
    if (!touch.isVertical) return false
    const down = Boolean(this.actions.refresh) && (along > 0 || this.distance > 0) && this.isAtTop
    const up = !down && Boolean(this.actions.loadMore) && along < 0 && this.isAtEnd
    Object.assign(touch, { x, y })
    if (!down && !up) return false
    this.pulling = { down, from: this.distance, y }
    this.scroller.style.overflowY = 'hidden' // the browser may be scrolling already
    return true
  }

  private end(letGo: boolean) {
    this.touch = null
    if (!this.pulling) return
    this.pulling = null
    this.scroller.style.overflowY = ''
    if (letGo && this.canLoad) this.actions.loadMore?.()
    this.canLoad = false
    if (letGo && this.header === 'canRefresh') void this.refresh()
    else this.glide(this.header === 'refreshing' && this.distance > headerHeight / 2 ? headerHeight : 0)
  }

  private async refresh() {
    this.header = 'refreshing'
    this.glide(headerHeight)
    const result = await this.actions.refresh?.().catch(() => false)
    this.header = result === false ? 'failed' : 'completed'
    await wait(resultShowsMs)
    if (!this.pulling) this.glide(0)
    await wait(closingMs)
    this.header = 'idle'
  }

  private glide(distance: number) {
    this.place(distance, `transform ${closingMs}ms var(--glide)`)
  }

  private place(distance: number, transition = '') {
    this.distance = distance
    this.moved.toggleAttribute('data-pulled', distance !== 0)
    this.moved.style.transition = transition
    this.moved.style.transform = distance ? `translateY(${distance}px)` : ''
  }
}
