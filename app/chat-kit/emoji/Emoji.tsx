import styles from './Emoji.module.css'
import { emojiMap } from './emojiText'

let sheet: CSSStyleSheet | undefined

/** The pictures come in one file, with the first emoji that shows. */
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
    sheet = undefined // the next emoji asks again
  }
}

/** Shows a tag's picture in place of the tag that the element holds as its text. */
export function drawEmoji(element: HTMLElement, tag: string) {
  element.classList.add(styles.emoji!)
  element.dataset.emoji = emojiMap.get(tag)
  // The tag is squeezed to the width of its picture, so that an editor's caret stands on either side of it.
  const wide = tag.replace(/[ -~]/g, '').length
  element.style.letterSpacing = `calc((1.44em - ${wide}em - ${tag.length - wide}ch) / ${tag.length})`
  void loadPictures()
}

const pictureIsShown = () => void loadPictures()

/** An emoji in a line of text. There may be a thousand in a message, so that nothing is laid out in it. */
export function Emoji({ tag, picture = emojiMap.get(tag) }: { tag: string; picture?: string }) {
  return (
    <span ref={pictureIsShown} className={`${styles.emoji} ${styles.still}`} data-emoji={picture} role="img" aria-label={tag}>
      {tag}
    </span>
  )
}
