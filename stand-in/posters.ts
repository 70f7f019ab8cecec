/*
 * Serves a download poster for either app as an SVG drawing, made anew for each request. The
 * requested file name selects an entry of `apps`, whose name, line and colours go into the
 * drawing, while the QR code leads to the same invitation page on both posters.
 */
import { Hono } from 'hono'
import { qrCodePath } from './shared/codes'
import { svgFile } from './shared/drawings'
import { sendFile } from './shared/sendFile'
import type { Area } from './World'

const apps: Record<string, { name: string; line: string; colours: [string, string] }> = {
  'sale_download.jpg': { name: 'Quillory协作端', line: '客户、案件、团队，一个应用就够', colours: ['#2f7bf0', '#0b3f9e'] },
  'user_download.jpg': { name: 'Quillory', line: '法律问题，随时问律师', colours: ['#1f9e8a', '#0c5a63'] },
}

function poster({ name, line, colours: [top, bottom] }: (typeof apps)[string], address: string) {
  const { size, path } = qrCodePath(address)
  // Anchoring the middle at 375, half the width of 750, keeps texts of different lengths centred.
  // `more` takes further attributes.
  const text = (y: number, fontSize: number, words: string, more = '') =>
    `<text x="375" y="${y}" font-size="${fontSize}" text-anchor="middle" font-family="sans-serif" ${more}>${words}</text>`
  // Dividing 380 by `size` keeps the code equally wide however many modules the address needs. At
  // x 185 it has 50 units to spare on either side of the white box (135 + 50).
  return `<svg xmlns="http://www.w3.org/2000/svg" width="750" height="1200"><defs><linearGradient id="g" x2="0" y2="1"><stop stop-color="${top}"/><stop offset="1" stop-color="${bottom}"/></linearGradient></defs><path fill="url(#g)" d="M0 0h750v1200H0z"/><g fill="white"><circle cx="700" cy="60" r="260" opacity=".08"/><circle cx="30" cy="1120" r="220" opacity=".06"/>${text(230, 72, name, 'font-weight="bold"')}${text(306, 34, line, 'opacity=".85"')}<rect x="135" y="420" width="480" height="560" rx="32"/></g><path d="${path}" transform="translate(185 470) scale(${380 / size})" shape-rendering="crispEdges"/>${text(926, 32, '扫码下载应用', 'fill="#666"')}</svg>`
}

/** Posters with a QR code that invites people to one of the two apps. */
export const posters: Area = ({ sites }) =>
  new Hono().get('/stand-in-files/static/:name{(?:sale|user)_download.jpg}', (context) => {
    const svg = poster(apps[context.req.param('name')]!, `${sites.pages}/invite_download`)
    return sendFile(context, svgFile(svg))
  })
