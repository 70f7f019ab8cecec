import { cdp } from 'vitest/browser'

/** A Chinese keyboard at work: the text is underlined, and can still become another one. */
export const compose = (text: string) =>
  cdp().send('Input.imeSetComposition', { text, selectionStart: text.length, selectionEnd: text.length })

/** The word is chosen, or a text comes in at once. */
export const enter = (text: string) => cdp().send('Input.insertText', { text })
