import type { GridColumn } from './GridColumn'

/** In pixels. The style sheet uses the same padding. */
const padding = 12
const sortMark = 14
const widest = { figure: 8, character: 13.5 }
/** A longer text is wrapped. */
const longestLine = 150

const isFigure = (text: string) => /^[-+\d.,%/]*$/.test(text)

function lengthOf(text: string) {
  let length = 0
  for (const character of text) length += character < '\u2e80' ? widest.figure : widest.character
  return length
}

/** Returns the initial width of a column: its own, or what its title and texts need, but never less than its longest number. */
export function fittedWidth<Row>({ title, width, sorts, text }: GridColumn<Row>, rows: Row[]): number {
  let longestFigure = 0
  let longestText = lengthOf(title) + (sorts ? sortMark : 0)
  for (const row of rows) {
    const content = text(row)
    if (isFigure(content)) longestFigure = Math.max(longestFigure, content.length * widest.figure)
    else if (width === undefined) longestText = Math.max(longestText, Math.min(lengthOf(content), longestLine))
  }
  return Math.ceil(Math.max(width ?? longestText + padding, longestFigure + padding))
}
