import { observable } from 'mobx'
import { wait } from '../../platform/wait'

export type HeaderState = 'idle' | 'canRefresh' | 'refreshing' | 'completed' | 'failed'

/** In pixels. The height of the header, and how far it has to be pulled to refresh. */
const headerHeight = 60
/** How far a list has to be pulled past its end to load the next page, in pixels. */
const footerTrigger = 15
/** How far a list follows the finger at most, in pixels. */
const maxDistance = 180
const resultShowsMs = 100
const closingMs = 240

interface PullActions {
  /** Called after pulling down. Resolves to false if it failed. Undefined if pulling down is disabled. */
  refresh?: () => Promise<unknown>
  /** Called after pulling up at the end. Undefined if there are no more pages. */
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
  /** Whether the finger first moved up or down, and not sideways. Undefined until the finger moves. */
  isVertical?: boolean
}

/** Lets the user pull a list past its top and its end. Anywhere else, the browser scrolls it. */
export class Pull {
  @observable accessor header: HeaderState = 'idle'
  @observable accessor canLoad = false
  actions: PullActions = {}
  /** The parent of the scroller. Pulling moves it. */
  private movedElement!: HTMLElement
  private scroller!: HTMLElement
  private distance = 0
  private touch: Touch | null = null
  private targetListeners = new AbortController()
  private pulling: { down: boolean; from: number; y: number } | null = null

  connect = (scroller: HTMLElement | null) => {
    if (!scroller) return
    this.scroller = scroller
    this.movedElement = scroller.parentElement!
    const abortController = new AbortController()
    const { signal } = abortController
    const { movedElement } = this

    const onTouchStart = ({ touches, target }: TouchEvent) => {
      if (touches.length !== 1) return
      this.begin(target, touches[0]!)
      this.followRemovedTarget(target as HTMLElement)
    }
    movedElement.addEventListener('touchstart', onTouchStart, { signal, passive: true })
    movedElement.addEventListener('touchend', () => this.end(true), { signal })
    movedElement.addEventListener('touchcancel', () => this.end(false), { signal })
    this.listenToMoves(signal)

    movedElement.addEventListener('pointerdown', (event) => event.pointerType === 'mouse' && this.begin(event.target, event), { signal })
    movedElement.addEventListener(
      'pointermove',
      (event) => event.pointerType === 'mouse' && this.move(event) && movedElement.setPointerCapture(event.pointerId),
      { signal },
    )
    movedElement.addEventListener('pointerup', (event) => event.pointerType === 'mouse' && this.end(true), { signal })
    return () => abortController.abort()
  }

  /** If the list removes the touched element, only that element still receives the touch events. So it gets listeners, too. */
  private followRemovedTarget(target: HTMLElement) {
    this.targetListeners.abort()
    this.targetListeners = new AbortController()
    const options = { signal: this.targetListeners.signal, passive: true }
    target.addEventListener('touchmove', ({ touches }) => target.isConnected || this.move(touches[0]!), options)
    target.addEventListener('touchend', () => target.isConnected || this.end(true), options)
    target.addEventListener('touchcancel', () => target.isConnected || this.end(false), options)
  }

  /** A listener that may prevent scrolling delays it, so the listener is passive unless the list is at its top or its end. */
  private listenToMoves(signal: AbortSignal) {
    const onMove = (event: TouchEvent) => {
      if (this.move(event.touches[0]!) && event.cancelable) event.preventDefault()
    }
    let isPassive: boolean | null = null
    const updateListener = () => {
      const isBetweenEnds = this.scroller.scrollTop > 0 && !this.isAtEnd
      if (isBetweenEnds === isPassive) return
      isPassive = isBetweenEnds
      this.movedElement.removeEventListener('touchmove', onMove)
      this.movedElement.addEventListener('touchmove', onMove, { passive: isPassive, signal })
    }
    this.scroller.addEventListener('scroll', updateListener, { passive: true, signal })
    updateListener()
  }

  private get isAtEnd() {
    const { scrollTop, clientHeight, scrollHeight } = this.scroller
    return scrollTop + clientHeight >= scrollHeight - 1
  }

  /** Whether neither the list nor a touched element inside it can still be scrolled up. */
  private get isAtTop() {
    for (let element = this.touch!.target; element && element !== this.movedElement; element = element.parentElement)
      if (element.scrollTop > 0) return false
    return true
  }

  private begin(target: EventTarget | null, { clientX, clientY }: Point) {
    this.touch = { x: clientX, y: clientY, target: target as Element }
  }

  /** Returns whether the movement pulls the list, so that the browser must not scroll. */
  private move({ clientX, clientY }: Point): boolean {
    if (!this.touch || (!this.pulling && !this.startPulling(clientX, clientY))) return false
    const { down, from, y } = this.pulling!
    const deltaY = clientY - y
    const distance = from + Math.sign(deltaY) * maxDistance * (1 - Math.exp(-Math.abs(deltaY) / maxDistance))
    this.place(down ? Math.max(distance, 0) : Math.min(distance, 0))
    if (this.header === 'idle' || this.header === 'canRefresh') this.header = this.distance > headerHeight ? 'canRefresh' : 'idle'
    this.canLoad = this.distance < -footerTrigger
    return true
  }

  private startPulling(x: number, y: number) {
    const touch = this.touch!
    const [distanceX, deltaY] = [Math.abs(x - touch.x), y - touch.y]
    if (Math.max(distanceX, Math.abs(deltaY)) < 4) return false
    touch.isVertical ??= distanceX <= Math.abs(deltaY)
    if (!touch.isVertical) return false
    const pullsDown = Boolean(this.actions.refresh) && (deltaY > 0 || this.distance > 0) && this.isAtTop
    const pullsUp = !pullsDown && Boolean(this.actions.loadMore) && deltaY < 0 && this.isAtEnd
    Object.assign(touch, { x, y })
    if (!pullsDown && !pullsUp) return false
    this.pulling = { down: pullsDown, from: this.distance, y }
    this.scroller.style.overflowY = 'hidden' // stops the browser, which may already be scrolling
    return true
  }

  private end(isReleased: boolean) {
    this.touch = null
    if (!this.pulling) return
    this.pulling = null
    this.scroller.style.overflowY = ''
    if (isReleased && this.canLoad) this.actions.loadMore?.()
    this.canLoad = false
    if (isReleased && this.header === 'canRefresh') void this.refresh()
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
    this.movedElement.toggleAttribute('data-pulled', distance !== 0)
    this.movedElement.style.transition = transition
    this.movedElement.style.transform = distance ? `translateY(${distance}px)` : ''
  }
}
