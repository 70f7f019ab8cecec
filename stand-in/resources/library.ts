import { type Context, Hono } from 'hono'
import { answer, bodyOf, requestedPageOf, userOf } from '../shared/answers'
import { requireFound } from '../shared/refusals'
import { requirePermission } from '../shared/requirePermission'
import { sendFile } from '../shared/sendFile'
import type { Area } from '../World'
import { createExampleEntries, type LibraryEntry } from './libraryEntries'
import { exampleContentOf } from './libraryFiles'

/** A file that a user has downloaded, as the app has reported it. */
interface DownloadRecord {
  id: string
  resourceId: number
  fileName: string
  catalog: string
  fileSize: string
}

const sizeOf = async ({ name, megabytes }: LibraryEntry) => (await exampleContentOf(name, megabytes)).size

/** Folders and files for the staff, and each user's downloads. */
export const library: Area = (world) => {
  const entries = createExampleEntries()
  const byId = new Map(entries.map((entry) => [String(entry.id), entry]))
  const records = new Map<string, DownloadRecord[]>()
  let lastRecord = 90000
  const recordsOf = (context: Context) => records.get(userOf(world, context).userId) ?? []

  const addressOf = ({ id, name }: LibraryEntry) => `${world.sites.files}/stand-in-files/library/${id}/${encodeURIComponent(name)}`
  const pathOf = ({ parentId, name }: LibraryEntry): string => `${parentId ? pathOf(byId.get(String(parentId))!) : ''}/${name}`
  const filesIn = (entry: LibraryEntry): LibraryEntry[] =>
    entry.isFolder ? entries.filter(({ parentId }) => parentId === entry.id).flatMap(filesIn) : [entry]

  const row = async (entry: LibraryEntry) => ({
    id: entry.id,
    resourceName: entry.name,
    resourceType: entry.isFolder ? 1 : 2,
    type: entry.isViewOnly ? 2 : 1,
    createTime: entry.createTime,
    objectSize: entry.isFolder ? null : String(await sizeOf(entry)),
    osId: entry.isFolder ? null : entry.id,
  })

  return new Hono()
    .use('/appapi/resourceLibrary/*', requirePermission(world, 'resource_library'))
    .get('/appapi/resourceLibrary/list', async (context) => {
      const { parentId, resourceName, ...page } = context.req.query()
      const found = entries.filter((entry) =>
        resourceName === undefined ? String(entry.parentId ?? '') === (parentId ?? '') : entry.name.includes(resourceName),
      )
      return answer(context, { rows: await Promise.all(requestedPageOf(found, page).map(row)), total: found.length })
    })
    .get('/appapi/resourceLibrary/getStorageUrl/', (context) => {
      const entry = requireFound(byId.get(context.req.query('osId') ?? ''), '文件不存在')
      return answer(context, addressOf(entry))
    })
    .get('/appapi/resourceLibrary/getFileInfo', async (context) => {
      const entry = requireFound(byId.get(context.req.query('id') ?? ''), '文件不存在')
      const known = new Set(recordsOf(context).map(({ resourceId }) => resourceId))
      const files = filesIn(entry).filter(({ isViewOnly }) => !isViewOnly)
      const infos = files.map(async (file) => ({
        id: file.id,
        resourceName: file.name,
        catalogue: pathOf(file),
        objectSize: await sizeOf(file),
        objectType: file.name.split('.').at(-1),
        storageUrl: addressOf(file),
        isDownload: known.has(file.id),
      }))
      return answer(context, await Promise.all(infos))
    })
    .post('/appapi/downloadRecord/add', async (context) => {
      const whyNot = '下载记录不完整'
      const { resourceId, fileName, catalog, fileSize } = await bodyOf(context, {
        resourceId: [whyNot, (id) => byId.has(String(id))],
        fileName: whyNot,
        catalog: whyNot,
      })
      const others = recordsOf(context).filter((record) => record.resourceId !== resourceId)
      records.set(userOf(world, context).userId, [{ id: String(++lastRecord), resourceId, fileName, catalog, fileSize }, ...others])
      return answer(context)
    })
    .get('/appapi/downloadRecord/list', (context) => {
      const own = recordsOf(context)
      return answer(context, { rows: requestedPageOf(own, context.req.query()), total: own.length })
    })
    .delete('/appapi/downloadRecord/remove/', async (context) => {
      const { ids } = await bodyOf(context, { ids: ['请选择下载记录', Array.isArray] })
      const kept = ids.length ? recordsOf(context).filter(({ id }) => !ids.includes(id)) : []
      records.set(userOf(world, context).userId, kept)
      return answer(context, null, { msg: '删除成功' })
    })
    .get('/stand-in-files/library/:id/:name', async (context) => {
      const entry = byId.get(context.req.param('id'))
      return entry ? sendFile(context, await exampleContentOf(entry.name, entry.megabytes)) : context.notFound()
    })
}
