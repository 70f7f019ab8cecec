/*
 * Offers posters as a paged list and draws them on demand, either as a shared image or with the
 * user's own link. The templates are built once at load by pairing each drawing with each colour,
 * and their ids follow from the order of the keys in the constants. The list hands out addresses
 * that the image route below answers, while the generating route looks a template up by its id
 * again and returns the picture as a data URL.
 */
import { Hono } from 'hono'
import { bodyOf, refuse, requestedPageOf, respond, userOf } from '../shared/responses'
import type { Area, World } from '../World'
import { type Drawing, drawPoster } from './drawPoster'

const colours = { blue: '#0151ca', green: '#0b6e5a', purple: '#5a3bb0', red: '#b3322c', ink: '#26344f' }
type Colour = keyof typeof colours

const titles: Record<Drawing, string> = {
  contract: '合同审核',
  debt: '债务追收',
  adviser: '法律顾问',
  labour: '劳动用工',
  family: '婚姻家事',
  greeting: '节日祝福',
}
/**
 * The order of the keys in `titles` fixes the catalog ids and the template ids, so inserting a
 * drawing anywhere but at the end shifts existing ids.
 */
const drawings = Object.keys(titles) as Drawing[]

/**
 * Ids run through the six drawings before the next colour starts: green is colour 1 and `greeting`
 * is drawing 5, which gives 6101 + 1 × 6 + 5 = 6112.
 */
const templates = (Object.keys(colours) as Colour[]).flatMap((colour, colourIndex) =>
  drawings.map((drawing, index) => ({ id: 6101 + colourIndex * drawings.length + index, drawing, colour })),
)
const catalogs = [
  { id: 6001, resourceName: '热门推荐' },
  ...drawings.map((drawing, index) => ({ id: 6002 + index, resourceName: titles[drawing] })),
]

/** Address of a poster's image. */
export const posterAddress = ({ sites }: World, drawing: Drawing, colour: Colour) =>
  `${sites.files}/stand-in-files/posters/${drawing}/${colour}.png`

const codeTypes = { page: 1, miniProgram: 2 }

/**
 * `btoa` accepts only characters up to 255, so each byte becomes one character first.
 */
async function base64Of(file: Blob) {
  const bytes = new Uint8Array(await file.arrayBuffer())
  return btoa(bytes.reduce((text, byte) => text + String.fromCharCode(byte), ''))
}

/** Posters for the staff to share, with a QR code that contains the user's id. */
export const marketingTemplates: Area = (world) =>
  new Hono()
    .get('/appapi/resourceLibrary/getMarketingCatalog', (context) => respond(context, catalogs))
    .get('/appapi/resourceLibrary/getMarketingTemplate', (context) => {
      const { id, ...page } = context.req.query()
      // Id 6002 gives index 0, the first drawing. Id 6001 gives -1 and a missing id gives NaN;
      // both find no drawing, and then the filter keeps all templates.
      const chosenDrawing = drawings[Number(id) - 6002]
      const foundTemplates = templates.filter(({ drawing }) => !chosenDrawing || drawing === chosenDrawing)
      const rows = requestedPageOf(foundTemplates, page).map(({ id, drawing, colour }) => ({
        id,
        resourceName: titles[drawing],
        osId: id,
        storagePath: `posters/${drawing}/${colour}.png`,
        storageUrl: posterAddress(world, drawing, colour),
      }))
      return respond(context, { rows, total: foundTemplates.length })
    })
    .post('/appapi/resourceLibrary/genPoster', async (context) => {
      const { osId, storagePath, type } = await bodyOf(context)
      // The comparison is strict, so `osId` must arrive as a number; the text "6101" finds nothing
      // and is refused.
      const template = templates.find(({ id }) => id === osId)
      if (!template || !storagePath || !Object.values(codeTypes).includes(type)) return refuse(context, '模版不存在')
      const isDotted = type === codeTypes.miniProgram
      const address = `${world.sites.pages}/invite_download?from=${userOf(world, context).userId}${isDotted ? '&in=mini' : ''}`
      const poster = await drawPoster(template.drawing, colours[template.colour], address, { isDotted })
      return respond(context, `data:image/png;base64,${await base64Of(poster)}`)
    })
    .get('/stand-in-files/posters/:drawing/:colour{\\w+\\.png}', async (context) => {
      const { drawing, colour } = context.req.param()
      const hexColour = colours[colour.replace('.png', '') as Colour]
      if (!(drawing in titles) || !hexColour) return context.notFound()
      // The link names no user here, so one image serves everybody and may be cached for a day
      // (86,400 seconds).
      const poster = await drawPoster(drawing as Drawing, hexColour, `${world.sites.pages}/invite_download`)
      return context.body(await poster.arrayBuffer(), 200, { 'Content-Type': poster.type, 'Cache-Control': 'max-age=86400' })
    })
