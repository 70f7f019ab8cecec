import { useEffect, useLayoutEffect, useState } from 'react'
import styles from './HtmlView.module.css'

const frameCss =
  'html{color-scheme:only light}body{display:flow-root;margin:0;font-size:14px;line-height:1.7;color:#333;overflow-wrap:anywhere}img,video,table{max-width:100%;height:auto}'

/** Wraps the sanitized HTML in a document with the app's language and font. */
const documentOf = (sanitizedHtml: string) =>
  `<!doctype html><html lang="${document.documentElement.lang}"><base target="_blank"><style>${frameCss}
body{font-family:${getComputedStyle(document.body).fontFamily}}</style>${sanitizedHtml}`

interface HtmlViewProps {
  /** HTML from the back end. It is sanitized, and its scripts don't run. */
  html: string
  label: string
  /** Called when all images have loaded, so that the height is final. */
  onLoaded?: () => void
}

/** Shows formatted text in a frame as high as the text. */
export function HtmlView({ html, label, onLoaded }: HtmlViewProps) {
  const [frameHtml, setFrameHtml] = useState('')
  const [frame, setFrame] = useState<HTMLIFrameElement | null>(null)
  const [frameDocument, setFrameDocument] = useState<Document | null>(null)
  const height = useHeight(frameDocument?.body ?? null)
  useEffect(() => {
    let isCurrent = true
    void import('dompurify').then(({ default: DOMPurify }) => {
      if (isCurrent) setFrameHtml(documentOf(DOMPurify.sanitize(html)))
    })
    return () => {
      isCurrent = false
    }
  }, [html])

  // Shows the text before `onLoad`, which waits for all images. On a slow connection that takes long.
  useEffect(() => {
    let animationFrame = 0
    const showWhenParsed = () => {
      const { contentDocument } = frame!
      if (contentDocument!.URL === 'about:srcdoc' && contentDocument!.readyState !== 'loading') setFrameDocument(contentDocument)
      else animationFrame = requestAnimationFrame(showWhenParsed)
    }
    if (frame) showWhenParsed()
    return () => cancelAnimationFrame(animationFrame)
  }, [frame])
  useEffect(() => frameDocument?.addEventListener('click', scrollToAnchor), [frameDocument])

  if (!frameHtml) return null
  return (
    <div style={{ height }}>
      <iframe
        key={frameHtml}
        ref={setFrame}
        className={styles.frame}
        title={label}
        sandbox="allow-same-origin allow-popups allow-popups-to-escape-sandbox"
        srcDoc={frameHtml}
        onLoad={({ currentTarget: { contentDocument } }) => {
          setFrameDocument(contentDocument)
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
  const isTarget = (name: string | null) => name && [name, encodeURIComponent(name)].includes(anchor)
  const namedElements = [...link.ownerDocument.querySelectorAll('[id], [name]')]
  namedElements.find((element) => isTarget(element.id) || isTarget(element.getAttribute('name')))?.scrollIntoView({ behavior: 'smooth' })
}

function useHeight(body: HTMLElement | null): number {
  const [height, setHeight] = useState(0)
  useLayoutEffect(() => {
    if (!body) return
    const frame = body.ownerDocument.defaultView!.frameElement as HTMLElement
    /** Measures the text in a frame of height 0. Otherwise a text as high as the frame would make the frame grow endlessly. */
    const updateHeight = () => {
      frame.style.height = '0'
      setHeight(body.scrollHeight)
      frame.style.height = ''
    }
    updateHeight()
    const resizeObserver = new ResizeObserver(updateHeight)
    resizeObserver.observe(body)
    return () => resizeObserver.disconnect()
  }, [body])
  return height
}
