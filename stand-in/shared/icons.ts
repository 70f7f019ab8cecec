/*
 * Builds icons as SVG data URLs from a table of named outlines. Both exported functions draw
 * through strokePath and wrap the result with svgIcon, so line style and size are each set in one
 * place.
 */
import { svgAddress } from './drawings'

/**
 * Coordinates must fit svgIcon's 24 by 24 view box. signIcon scales them to 15.6 units and shifts
 * them by 4.2, which centres them: 4.2 + 15.6 + 4.2 = 24.
 */
const paths = {
  megaphone: 'M4 10v4h3l8 4V6l-8 4H4Zm14.5-1.5a5 5 0 0 1 0 7M8 14.5l1 5',
  clock: 'M12 7.5V12l3 2M12 3.5a8.5 8.5 0 1 0 0 17 8.5 8.5 0 0 0 0-17Z',
  person: 'M12 12a4 4 0 1 0 0-8 4 4 0 0 0 0 8Zm-7.5 8a7.5 7.5 0 0 1 15 0',
  bag: 'M6 8h12l1 12H5L6 8Zm3 0V7a3 3 0 0 1 6 0v1',
  place: 'M12 21s-6.5-5.4-6.5-10.5a6.5 6.5 0 0 1 13 0C18.5 15.6 12 21 12 21Zm0-8a2.5 2.5 0 1 0 0-5 2.5 2.5 0 0 0 0 5Z',
  page: 'M6 3.5h8l4 4v13H6v-17Zm8 0v4h4M9 12h6m-6 4h6',
}
export type IconName = keyof typeof paths

const svgIcon = (content: string) =>
  svgAddress(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 24" width="96" height="96">${content}</svg>`)
const strokePath = (name: IconName, colour: string) =>
  `<path d="${paths[name]}" fill="none" stroke="${colour}" stroke-width="1.6" stroke-linecap="round" stroke-linejoin="round"/>`

/** Returns an icon without background, so that the app can recolour it. */
export const lineIcon = (name: IconName, colour = '#666666') => svgIcon(strokePath(name, colour))

/** Returns a white icon on a coloured background. */
export const signIcon = (name: IconName, background: string) =>
  svgIcon(
    `<rect width="24" height="24" rx="6" fill="${background}"/><g transform="translate(4.2 4.2) scale(.65)">${strokePath(name, 'white')}</g>`,
  )
