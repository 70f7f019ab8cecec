import type { GridColumn } from './GridColumn'

/** As the style sheet has them. */
const padding = 12
const sortMark = 14
const widest = { figure: 8, sign: 13.5 }
/** A longer text takes a second line. */
const longestLine = 150

const isFigure = (text: string) => /^[-+\d.,%/]*$/.test(text)

function lengthOf(text: string) {
  let length = 0
  for (const sign of text) length += sign < '\u2e80' ? widest.figure : widest.sign
  return length
}

/** The width a column begins with: its own, or what its title and texts need, and never less than its longest figure. */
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
