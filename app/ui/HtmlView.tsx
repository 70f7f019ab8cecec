import { useEffect, useLayoutEffect, useState } from 'react'
import styles from './HtmlView.module.css'

const style =
  'html{color-scheme:only light}body{display:flow-root;margin:0;font-size:14px;line-height:1.7;color:#333;overflow-wrap:anywhere}img,video,table{max-width:100%;height:auto}'

/** Wraps the sanitized HTML in a document with the app's language and font. */
const documentOf = (text: string) =>
  `<!doctype html><html lang="${document.documentElement.lang}"><base target="_blank"><style>${style}
body{font-family:${getComputedStyle(document.body).fontFamily}}</style>${text}`

interface HtmlViewProps {
  /** HTML from the back end. It is sanitized, and its scripts don't run. */
  html: string
  label: string
  /** Called when all images have loaded, so that the height is final. */
  onLoaded?: () => void
}

/** Shows formatted text in a frame as high as the text. */
export function HtmlView({ html, label, onLoaded }: HtmlViewProps) {
  const [source, setSource] = useState('')
  const [frame, setFrame] = useState<HTMLIFrameElement | null>(null)
  const [text, setText] = useState<Document | null>(null)
  const height = useHeight(text?.body ?? null)
  useEffect(() => {
    let isCurrent = true
    void import('dompurify').then(({ default: DOMPurify }) => {
      if (isCurrent) setSource(documentOf(DOMPurify.sanitize(html)))
    })
    return () => {
      isCurrent = false
    }
  }, [html])

  // Shows the text before `onLoad`, which waits for all images. On a slow connection that takes long.
  useEffect(() => {
    let nextLook = 0
    const look = () => {
      const { contentDocument } = frame!
      if (contentDocument!.URL === 'about:srcdoc' && contentDocument!.readyState !== 'loading') setText(contentDocument)
      else nextLook = requestAnimationFrame(look)
    }
    if (frame) look()
    return () => cancelAnimationFrame(nextLook)
  }, [frame])
  useEffect(() => text?.addEventListener('click', scrollToAnchor), [text])

  if (!source) return null
  return (
    <div style={{ height }}>
      <iframe
        key={source}
        ref={setFrame}
        className={styles.frame}
        title={label}
        sandbox="allow-same-origin allow-popups allow-popups-to-escape-sandbox"
        srcDoc={source}
        onLoad={({ currentTarget: { contentDocument } }) => {
          setText(contentDocument)
          onLoaded?.()
        }}
      />
    </div>
  )
}

/** Handles links to anchors of the text, such as a table of contents. Otherwise they would open the app a second time. */
function scrollToAnchor(event: MouseEvent) {
  const link = (event.target as Element).closest('a[href^="#"]')
  if (!link) return
  event.preventDefault()
  const anchor = link.getAttribute('href')!.slice(1)
  const isMeant = (name: string | null) => name && [name, encodeURIComponent(name)].includes(anchor)
  const named = [...link.ownerDocument.querySelectorAll('[id], [name]')]
  named.find((element) => isMeant(element.id) || isMeant(element.getAttribute('name')))?.scrollIntoView({ behavior: 'smooth' })
}

function useHeight(body: HTMLElement | null): number {
  const [height, setHeight] = useState(0)
  useLayoutEffect(() => {
    if (!body) return
    const frame = body.ownerDocument.defaultView!.frameElement as HTMLElement
    /** Measures with a frame height of 0. Otherwise a text as high as its frame, or higher, would make it grow endlessly. */
    const updateHeight = () => {
      frame.style.height = '0'
      setHeight(body.scrollHeight)
      frame.style.height = ''
    }
    updateHeight()
    const resizing = new ResizeObserver(updateHeight)
    resizing.observe(body)
    return () => resizing.disconnect()
  }, [body])
  return height
}
