import { expect, test, vi } from 'vitest'
import { render } from '../../../test/render'
import { Zoom } from './Zoom'

/** Returns functions that move fingers on an image of 300 × 400 pixels. `timeStamp` is the time of a touch in milliseconds. */
async function drawImage(content = <div style={{ height: 400 }} />) {
  const zoom = new Zoom()
  render(
    <div ref={zoom.connect} style={{ width: 300, height: 400 }}>
      {content}
    </div>,
  )
  await expect.poll(() => document.querySelector('[style*=transform]')).not.toBeNull()
  const picture = document.querySelector<HTMLElement>('[style*=transform]')!
  const touch = (type: string, pointerId: number, clientX: number, timeStamp = 0, clientY = 200) => {
    const event = new PointerEvent(type, { pointerId, pointerType: 'touch', clientX, clientY })
    Object.defineProperty(event, 'timeStamp', { value: timeStamp })
    picture.parentElement!.dispatchEvent(event)
  }
  const transform = () => {
    const [x, , scale] = picture.style.transform.match(/-?[\d.]+/g)!.map(Number)
    return { x: Math.round(x!), scale: Number(scale!.toFixed(2)) }
  }
  const positionY = () => Number(picture.style.transform.match(/-?[\d.]+/g)![1])
  const pinch = (...spreads: number[]) => {
    touch('pointerdown', 1, 140)
    touch('pointerdown', 2, 160)
    for (const spread of spreads) {
      touch('pointermove', 1, 150 - spread / 2)
      touch('pointermove', 2, 150 + spread / 2)
    }
  }
  const letGo = () => {
    touch('pointerup', 1, 0)
    touch('pointerup', 2, 0)
  }
  return { zoom, touch, transform, positionY, pinch, letGo }
}

test('a pinch can go a little past the limit, reverses without delay, and never swipes to the next image', async () => {
  const { zoom, transform, pinch, letGo } = await drawImage()
  zoom.actions.onSwipe = vi.fn()
  pinch(40, 80, 200)
  expect(transform().scale).toBe(3.25)
  pinch(200, 100)
  expect(transform().scale).toBeLessThan(3.25)
  letGo()
  expect(transform().scale).toBeLessThanOrEqual(2.5)
  expect(zoom.actions.onSwipe).not.toHaveBeenCalled()
})

test('keeps the point between the fingers in place when the image shrinks back to its limit', async () => {
  const { touch, transform, letGo } = await drawImage()
  touch('pointerdown', 1, 90)
  touch('pointerdown', 2, 110)
  touch('pointermove', 1, 0)
  touch('pointermove', 2, 200)
  const pointBetweenFingers = ({ x, scale } = transform()) => (100 - 150 - x) / scale
  const oldPoint = pointBetweenFingers()
  expect(transform().scale).toBe(3.25)
  letGo()
  expect(transform().scale).toBe(2.5)
  expect(pointBetweenFingers()).toBeCloseTo(oldPoint, 0)
})

test.each([
  { ms: 20, glides: 100 },
  { ms: 200, glides: 0 },
])('a zoomed image that is released after moving 40 pixels in $ms ms moves on by $glides pixels', async ({ ms, glides }) => {
  const { touch, transform, pinch, letGo } = await drawImage()
  pinch(40, 50)
  letGo()
  const { x } = transform()
  touch('pointerdown', 1, 100)
  touch('pointermove', 1, 120, 1000)
  touch('pointermove', 1, 140, 1000 + ms / 2)
  touch('pointermove', 1, 140 + 0.01, 1000 + ms)
  touch('pointerup', 1, 140, 1000 + ms)
  expect(transform().x - x).toBe(40 + glides)
})

test.each([
  { width: 600, height: 800, scale: 2.5 },
  { width: 600, height: 6000, scale: 7.5 }, // fills the width of the screen
  { width: 3000, height: 250, scale: 10 }, // appears in its original size
  { width: 9000, height: 1500, scale: 8 }, // fills the height of the screen
])('a double tap makes an image of $width × $height readable', async ({ width, height, scale }) => {
  const src = `data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"/>`
  const { touch, transform } = await drawImage(<img src={src} alt="" />)
  await expect.poll(() => document.querySelector('img')!.naturalWidth).toBe(width)
  for (let tap = 0; tap < 2; tap++) {
    touch('pointerdown', 1, 150)
    touch('pointerup', 1, 150)
  }
  expect(transform().scale).toBe(scale)
})

test('a flick with only one move event still pulls the image away', async () => {
  const { zoom, touch } = await drawImage()
  zoom.actions.onPullAway = vi.fn()
  touch('pointerdown', 1, 150, 1000, 200)
  touch('pointermove', 1, 150, 1016, 230)
  touch('pointerup', 1, 150, 1020, 230)
  expect(zoom.actions.onPullAway).toHaveBeenCalledOnce()
})

test('an image that is pulled down returns to its place if there is no viewer to close', async () => {
  const { touch, positionY } = await drawImage()
  touch('pointerdown', 1, 150, 1000, 100)
  touch('pointermove', 1, 150, 1500, 300)
  expect(positionY()).toBe(200)
  touch('pointerup', 1, 150, 2000, 300)
  expect(positionY()).toBe(0)
})
