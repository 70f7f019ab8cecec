import styles from './Emoji.module.css'
import { emojiMap } from './emojiText'

let sheet: CSSStyleSheet | undefined

/** Loads all pictures in one file when the first emoji is shown. */
async function loadPictures() {
  if (sheet) return
  sheet = new CSSStyleSheet()
  document.adoptedStyleSheets.push(sheet)
  try {
    const pictures = Object.entries((await import('./pictures')) as Record<string, unknown>) as [string, string][]
    const rules = pictures.map(([name, svg]) => {
      const image = encodeURIComponent(svg.replace('<svg', '<svg xmlns="http://www.w3.org/2000/svg"'))
      return `[data-emoji="${name}"] { background-image: url("data:image/svg+xml,${image}") }`
    })
    sheet.replaceSync(rules.join('\n'))
  } catch {
    sheet = undefined // the next emoji that is drawn loads the file again
  }
}

/** Shows a picture in place of the text of an emoji, such as [爱你]. `element` contains only this text. */
export function drawEmoji(element: HTMLElement, tag: string) {
  element.classList.add(styles.emoji!)
  element.dataset.emoji = emojiMap.get(tag)
  // Narrows the hidden text to the width of the picture. Otherwise an editor's caret would be too far from the picture.
  const wideCount = tag.replace(/[ -~]/g, '').length
  element.style.letterSpacing = `calc((1.44em - ${wideCount}em - ${tag.length - wideCount}ch) / ${tag.length})`
  void loadPictures()
}

const loadWhenShown = () => void loadPictures()

/** An emoji inside a text. The browser does not lay out its hidden tag, because a message may contain a thousand emoji. */
export function Emoji({ tag, picture = emojiMap.get(tag) }: { tag: string; picture?: string }) {
  return (
    <span ref={loadWhenShown} className={`${styles.emoji} ${styles.still}`} data-emoji={picture} role="img" aria-label={tag}>
      {tag}
    </span>
  )
}
