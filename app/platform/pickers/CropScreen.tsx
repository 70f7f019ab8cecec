import { type PointerEvent, useRef, useState } from 'react'
import CheckIcon from '~icons/ph/check'
import { ScreenTitleBar, showScreen } from '../screens/screen'
import screenStyles from '../screens/screen.module.css'
import styles from './CropScreen.module.css'
import { encodeAsJpeg } from './pictures'

/** The edges of the selected part, from 0 to 1 of the image's width and height. */
interface Frame {
  left: number
  top: number
  right: number
  bottom: number
}
type Edge = keyof Frame

const corners: Edge[][] = [
  ['left', 'top'],
  ['right', 'top'],
  ['left', 'bottom'],
  ['right', 'bottom'],
]
const allEdges: Edge[] = ['left', 'top', 'right', 'bottom']
const minSize = 0.08

const clamp = (low: number, value: number, high: number) => Math.min(high, Math.max(low, value))

/** Returns the frame after some of its edges were dragged. With all four edges, the frame moves. */
function dragEdges(frame: Frame, edges: Edge[], x: number, y: number): Frame {
  if (edges.length === 4) {
    const dx = clamp(-frame.left, x, 1 - frame.right)
    const dy = clamp(-frame.top, y, 1 - frame.bottom)
    return { left: frame.left + dx, right: frame.right + dx, top: frame.top + dy, bottom: frame.bottom + dy }
  }
  return {
    left: edges.includes('left') ? clamp(0, frame.left + x, frame.right - minSize) : frame.left,
    right: edges.includes('right') ? clamp(frame.left + minSize, frame.right + x, 1) : frame.right,
    top: edges.includes('top') ? clamp(0, frame.top + y, frame.bottom - minSize) : frame.top,
    bottom: edges.includes('bottom') ? clamp(frame.top + minSize, frame.bottom + y, 1) : frame.bottom,
  }
}

/** Don't crop with `createImageBitmap`: if the browser turns a photo by its EXIF data, Chromium returns another part of it. */
function cropPicture(picture: HTMLImageElement, { left, top, right, bottom }: Frame): Promise<Blob> {
  const { naturalWidth, naturalHeight } = picture
  const part = {
    left: Math.round(left * naturalWidth),
    top: Math.round(top * naturalHeight),
    width: Math.round((right - left) * naturalWidth),
    height: Math.round((bottom - top) * naturalHeight),
  }
  return encodeAsJpeg({ image: picture, ...part }, { quality: 95 })
}

function CropScreen({ address, title, onDone }: { address: string; title: string; onDone(picture: Blob | null): void }) {
  const picture = useRef<HTMLImageElement>(null)
  const [frame, setFrame] = useState<Frame>({ left: 0, top: 0, right: 1, bottom: 1 })
  const drag = useRef<{ edges: Edge[]; x: number; y: number; frame: Frame }>(null)

  const startDrag = (edges: Edge[]) => (event: PointerEvent) => {
    event.stopPropagation()
    event.currentTarget.setPointerCapture(event.pointerId)
    drag.current = { edges, x: event.clientX, y: event.clientY, frame }
  }
  const move = ({ clientX, clientY }: PointerEvent) => {
    if (!drag.current) return
    const { edges, x, y, frame: startFrame } = drag.current
    const { width, height } = picture.current!.getBoundingClientRect()
    setFrame(dragEdges(startFrame, edges, (clientX - x) / width, (clientY - y) / height))
  }
  const endDrag = () => {
    drag.current = null
  }

  const percent = (fraction: number) => `${fraction * 100}%`
  const frameStyle = {
    left: percent(frame.left),
    top: percent(frame.top),
    right: percent(1 - frame.right),
    bottom: percent(1 - frame.bottom),
  }
  return (
    <>
      <ScreenTitleBar title={title} look={screenStyles.blue} onBack={() => onDone(null)}>
        <button
          type="button"
          className={screenStyles.barButton}
          aria-label="完成"
          onClick={async () => onDone(await cropPicture(picture.current!, frame))}
        >
          <CheckIcon />
        </button>
      </ScreenTitleBar>
      <div className={styles.table}>
        <div className={styles.picture}>
          <img ref={picture} src={address} alt="" draggable={false} />
          <div
            className={styles.frame}
            style={frameStyle}
            onPointerDown={startDrag(allEdges)}
            onPointerMove={move}
            onPointerUp={endDrag}
            onPointerCancel={endDrag}
          >
            {corners.map((edges) => (
              <span key={edges.join(' ')} data-corner={edges.join(' ')} className={styles.corner} onPointerDown={startDrag(edges)} />
            ))}
          </div>
        </div>
      </div>
    </>
  )
}

/** Lets the user crop an image to any aspect ratio. */
export const showCrop = (address: string, title = '图片裁剪') =>
  showScreen<Blob | null>(title, null, (close) => <CropScreen address={address} title={title} onDone={close} />, {
    className: screenStyles.dark,
  })
