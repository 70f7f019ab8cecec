import type { GridColumn } from './GridColumn'

/** In pixels. The style sheet uses the same padding. */
const padding = 12
const sortIconWidth = 14
const characterWidths = { figure: 8, character: 13.5 }
/** In pixels. A text that needs more width is wrapped. */
const maxTextWidth = 150

const isNumber = (text: string) => /^[-+\d.,%/]*$/.test(text)

function widthOf(text: string) {
  let textWidth = 0
  for (const character of text) textWidth += character < '\u2e80' ? characterWidths.figure : characterWidths.character
  return textWidth
}

/** Returns the initial width of a column: its `width`, or what its title and texts need. Numbers always fit. */
export function initialColumnWidth<Row>({ title, width, sorts, text }: GridColumn<Row>, rows: Row[]): number {
  let widestNumber = 0
  let widestText = widthOf(title) + (sorts ? sortIconWidth : 0)
  for (const row of rows) {
    const content = text(row)
    if (isNumber(content)) widestNumber = Math.max(widestNumber, content.length * characterWidths.figure)
    else if (width === undefined) widestText = Math.max(widestText, Math.min(widthOf(content), maxTextWidth))
  }
  return Math.ceil(Math.max(width ?? widestText + padding, widestNumber + padding))
}
