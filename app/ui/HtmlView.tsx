import { useEffect, useLayoutEffect, useState } from 'react'
import styles from './HtmlView.module.css'

const style =
  'html{color-scheme:only light}body{display:flow-root;margin:0;font-size:14px;line-height:1.7;color:#333;overflow-wrap:anywhere}img,video,table{max-width:100%;height:auto}'

/** Around a cleaned text, as if it stood on the page: in the app's language and font. */
const documentOf = (text: string) =>
  `<!doctype html><html lang="${document.documentElement.lang}"><base target="_blank"><style>${style}
body{font-family:${getComputedStyle(document.body).fontFamily}}</style>${text}`

interface HtmlViewProps {
  /** HTML from the back end: it is cleaned, and no script of it runs. */
  html: string
  label: string
  /** With all its pictures, so that its height stays. */
  onLoaded?: () => void
}

/** Shows a formatted text at its own height. */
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

  // The text is shown while its pictures are still on their way: on a slow line they take long.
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
  useEffect(() => text?.addEventListener('click', scrollToPlace), [text])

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

/** A link to a place in the text itself, as in a table of contents, would open the app a second time. */
function scrollToPlace(event: MouseEvent) {
  const link = (event.target as Element).closest('a[href^="#"]')
  if (!link) return
  event.preventDefault()
  const place = link.getAttribute('href')!.slice(1)
  const isMeant = (name: string | null) => name && [name, encodeURIComponent(name)].includes(place)
  const named = [...link.ownerDocument.querySelectorAll('[id], [name]')]
  named.find((element) => isMeant(element.id) || isMeant(element.getAttribute('name')))?.scrollIntoView({ behavior: 'smooth' })
}

function useHeight(body: HTMLElement | null): number {
  const [height, setHeight] = useState(0)
  useLayoutEffect(() => {
    if (!body) return
    const frame = body.ownerDocument.defaultView!.frameElement as HTMLElement
    /** The frame is flat meanwhile: a text that is as high as its frame, or higher, would else grow with it for ever. */
    const takeHeight = () => {
      frame.style.height = '0'
      setHeight(body.scrollHeight)
      frame.style.height = ''
    }
    takeHeight()
    const resizing = new ResizeObserver(takeHeight)
    resizing.observe(body)
    return () => resizing.disconnect()
  }, [body])
  return height
}
