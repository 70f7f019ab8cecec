/*
 * Measures how long a `DataGrid` of 40 rows takes to appear and to scroll, with 20 and with 98
 * columns. Each round mounts a new grid, scrolls it for 60 frames and unmounts it, and the medians
 * of seven rounds count. Setting `window.result` comes last, so its presence means that everything
 * has been measured.
 */
import { createRoot } from 'react-dom/client'
import '../../../app/core/theme.css'
import { DataGrid } from '../../../app/ui/grid/DataGrid'
import { median } from '../median'

const rows = Array.from({ length: 40 }, (_, row) => row)
const rounds = 7
const frames = 60

const columnsOf = (count: number) =>
  Array.from({ length: count }, (_, column) => ({
    name: String(column),
    title: `金额${column}`,
    sorts: true,
    // Gives cells distinct texts, such as 2005 for row 2 and column 5.
    text: (row: number) => String(row * 1000 + column),
  }))

const nextFrame = () => new Promise<number>((resolve) => requestAnimationFrame(resolve))
/** Resolves when the next frame is painted. */
const waitForPaint = async () => {
  await nextFrame()
  // Callbacks of `requestAnimationFrame` run before the browser paints, so a timer set in one
  // fires after it.
  await new Promise((resolve) => setTimeout(resolve))
}

/** Returns the milliseconds until the grid is visible, and the milliseconds per frame while it scrolls. */
async function measure(count: number) {
  const columns = columnsOf(count)
  const root = createRoot(document.getElementById('root')!)
  const start = performance.now()
  root.render(<DataGrid columns={columns} rows={rows} onRefresh={async () => {}} />)
  while (!document.querySelector('tbody')) await waitForPaint()
  // React renders later than `render` returns. The loop ends when the table is in the document,
  // and this wait adds the paint that shows it.
  await waitForPaint()
  const appears = performance.now() - start

  const scroller = document.querySelector('table')!.parentElement!
  // Starts at a frame's own time, so that 60 scroll steps span 60 whole frame intervals.
  const scrollStart = await nextFrame()
  let lastFrameTime = scrollStart
  for (let frame = 0; frame < frames; frame++) {
    scroller.scrollBy({ left: 20, top: 20, behavior: 'instant' })
    lastFrameTime = await nextFrame()
  }
  // Removes the `tbody`, otherwise the next round would find this one and stop waiting at once.
  root.unmount()
  return { appears, frame: (lastFrameTime - scrollStart) / frames }
}

async function measureOften(count: number) {
  const results = []
  for (let round = 0; round < rounds; round++) results.push(await measure(count))
  return { appears: median(results.map(({ appears }) => appears)), frame: median(results.map(({ frame }) => frame)) }
}

await measure(20) // not counted, because the first run also compiles the code
Object.assign(window, { result: { narrow: await measureOften(20), wide: await measureOften(98) } })
