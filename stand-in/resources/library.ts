/*
 * Lets the staff browse and search the library, look up and fetch files, and keep a list of their
 * downloads. The entries are created once per world and looked up by id as text, because ids in
 * addresses are strings. Contents come from `exampleContentOf`, which also supplies the sizes.
 * Download records are held in memory by user id, so they end with the world that holds them.
 */
import { type Context, Hono } from 'hono'
import { requireFound } from '../shared/refusals'
import { requirePermission } from '../shared/requirePermission'
import { bodyOf, requestedPageOf, respond, userOf } from '../shared/responses'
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

/**
 * Creates the content to measure it. This stays cheap because contents are cached by extension and
 * megabytes, so hundreds of PDF cases share one file.
 */
const sizeOf = async ({ name, megabytes }: LibraryEntry) => (await exampleContentOf(name, megabytes)).size

/** Folders and files for the staff, and each user's downloads. */
export const library: Area = (world) => {
  const entries = createExampleEntries()
  const entriesById = new Map(entries.map((entry) => [String(entry.id), entry]))
  const records = new Map<string, DownloadRecord[]>()
  // Shared by all users, so record ids are unique across their lists. The first is 90001.
  let lastRecordId = 90000
  const recordsOf = (context: Context) => records.get(userOf(world, context).userId) ?? []

  const addressOf = ({ id, name }: LibraryEntry) => `${world.sites.files}/stand-in-files/library/${id}/${encodeURIComponent(name)}`
  // Climbs through the parents until `parentId` is null, for example to `/产品资料/合同审核/服务介绍.pdf`.
  const pathOf = ({ parentId, name }: LibraryEntry): string => `${parentId ? pathOf(entriesById.get(String(parentId))!) : ''}/${name}`
  // Collects files at any depth and leaves out the folders themselves. A file yields just itself.
  const filesIn = (entry: LibraryEntry): LibraryEntry[] =>
    entry.isFolder ? entries.filter(({ parentId }) => parentId === entry.id).flatMap(filesIn) : [entry]

  const toRow = async (entry: LibraryEntry) => ({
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
      // A given name searches the whole library, folders included, and ignores `parentId`. Without
      // a name, only direct children match; a missing `parentId` and the null of top entries both
      // become an empty string, which selects the top level.
      const foundEntries = entries.filter((entry) =>
        resourceName === undefined ? String(entry.parentId ?? '') === (parentId ?? '') : entry.name.includes(resourceName),
      )
      // Paging comes before `toRow`, so sizes are worked out only for the rows returned, while
      // `total` counts every match.
      return respond(context, { rows: await Promise.all(requestedPageOf(foundEntries, page).map(toRow)), total: foundEntries.length })
    })
    .get('/appapi/resourceLibrary/getStorageUrl/', (context) => {
      const entry = requireFound(entriesById.get(context.req.query('osId') ?? ''), '文件不存在')
      return respond(context, addressOf(entry))
    })
    .get('/appapi/resourceLibrary/getFileInfo', async (context) => {
      const entry = requireFound(entriesById.get(context.req.query('id') ?? ''), '文件不存在')
      const downloadedIds = new Set(recordsOf(context).map(({ resourceId }) => resourceId))
      // The id may belong to a folder, which stands for all files below it. View-only files are
      // dropped, so asking for one directly gives an empty list.
      const files = filesIn(entry).filter(({ isViewOnly }) => !isViewOnly)
      const rows = files.map(async (file) => ({
        id: file.id,
        resourceName: file.name,
        catalogue: pathOf(file),
        objectSize: await sizeOf(file),
        objectType: file.name.split('.').at(-1),
        storageUrl: addressOf(file),
        isDownload: downloadedIds.has(file.id),
      }))
      return respond(context, await Promise.all(rows))
    })
    .post('/appapi/downloadRecord/add', async (context) => {
      const reason = '下载记录不完整'
      const { resourceId, fileName, catalog, fileSize } = await bodyOf(context, {
        resourceId: [reason, (id) => entriesById.has(String(id))],
        fileName: reason,
        catalog: reason,
      })
      // Downloading a file again replaces its record and moves it to the front instead of adding a
      // second one.
      const otherRecords = recordsOf(context).filter((record) => record.resourceId !== resourceId)
      records.set(userOf(world, context).userId, [{ id: String(++lastRecordId), resourceId, fileName, catalog, fileSize }, ...otherRecords])
      return respond(context)
    })
    .get('/appapi/downloadRecord/list', (context) => {
      const ownRecords = recordsOf(context)
      return respond(context, { rows: requestedPageOf(ownRecords, context.req.query()), total: ownRecords.length })
    })
    .delete('/appapi/downloadRecord/remove/', async (context) => {
      const { ids } = await bodyOf(context, { ids: ['请选择下载记录', Array.isArray] })
      // An empty list of ids clears all of the user's records. Other users' records are out of
      // reach, because the filter starts from the user's own list.
      const remainingRecords = ids.length ? recordsOf(context).filter(({ id }) => !ids.includes(id)) : []
      records.set(userOf(world, context).userId, remainingRecords)
      return respond(context, null, { msg: '删除成功' })
    })
    .get('/stand-in-files/library/:id/:name', async (context) => {
      // The id alone finds the entry. The name in the address is there for the reader and isn't
      // compared.
      const entry = entriesById.get(context.req.param('id'))
      return entry ? sendFile(context, await exampleContentOf(entry.name, entry.megabytes)) : context.notFound()
    })
}
