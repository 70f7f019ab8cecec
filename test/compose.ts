import { cdp } from 'vitest/browser'

/** Enters text like a Chinese keyboard during composition: it is underlined, and can still change. */
export const compose = (text: string) =>
  cdp().send('Input.imeSetComposition', { text, selectionStart: text.length, selectionEnd: text.length })

/** Enters final text, and ends a composition. */
export const insertText = (text: string) => cdp().send('Input.insertText', { text })
