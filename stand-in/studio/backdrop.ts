import { svgFile } from '../shared/drawings'
import woman from './samples/woman.webp?inline'

/** Background at the top of the studio's first page. It fades to black at the bottom. */
export const backdrop = () =>
  svgFile(
    `<svg xmlns="http://www.w3.org/2000/svg" width="750" height="760"><defs><linearGradient id="g" x2="1" y2="1"><stop stop-color="#0d1b4c"/><stop offset=".6" stop-color="#0a0f26"/><stop offset="1" stop-color="#000"/></linearGradient><linearGradient id="f" x2="0" y2="1"><stop offset=".55" stop-opacity="0"/><stop offset="1"/></linearGradient><radialGradient id="r"><stop stop-color="#3b7bff" stop-opacity=".7"/><stop offset="1" stop-color="#3b7bff" stop-opacity="0"/></radialGradient><clipPath id="c"><rect x="486" y="76" width="200" height="300" rx="32"/></clipPath></defs><rect width="750" height="760" fill="url(#g)"/><circle cx="586" cy="230" r="330" fill="url(#r)"/><image href="${woman}" x="486" y="66" width="200" height="356" clip-path="url(#c)"/><rect x="486" y="76" width="200" height="300" rx="32" fill="none" stroke="#8fb2ff" stroke-width="3" opacity=".6"/><rect width="750" height="760" fill="url(#f)"/></svg>`,
  )
