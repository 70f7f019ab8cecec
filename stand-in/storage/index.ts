/*
 * Plays the object storage and the back end that grants access to it. A client first asks for a
 * permission, of a kind that suits a form, a key prefix or a large file, and then sends the file
 * to the storage paths, which check it before they store anything. Small files can also go
 * straight through the back end. Uploads live in maps in memory under their decoded keys, and
 * reading falls back to the example files. Keys under the private folder need a signature to be
 * read.
 */
import { type Context, Hono } from 'hono'
import { ElemType } from '../../app/platform/chat/protocol'
import { util } from '../../app/platform/util'
import { isFile, type Rule } from '../shared/refusals'
import { bodyOf, refuse, respond, userOf } from '../shared/responses'
import { sendFile } from '../shared/sendFile'
import type { Area, World } from '../World'
import { exampleFiles } from './exampleFiles'
import { authorizePut, authorizeSignedUrl, createFormPolicy, createUploadGrant, isFormAllowed } from './grants'

/**
 * The bucket's name, which is also the first part of the path in file addresses.
 */
const folder = 'stand-in-files'
/** Files in this folder can be read only with a signed address. */
const privateFolder = 'private/'
const hourMs = 3_600_000
/**
 * The pattern matches any text, so it sets no limits on the name itself.
 */
const fileRules: Record<string, Rule> = { attachmentName: ['请选择文件', /^/] }

/** Returns the address of a stored file. */
export const fileAddress = ({ sites }: World, key: string) => `${sites.files}/${folder}/${key}`

const keyOf = (url: URL) => decodeURIComponent(url.pathname.slice(folder.length + 2))

/**
 * Covers the key and the expiry together, so a signature fits neither another file nor a later
 * time.
 */
const signatureOf = (key: string, expires: string) => util.hmacSha1Hex(`${key} ${expires}`, 'private files')

/** Returns an address at which a private file can be read for an hour. */
export function signedAddress(address: string) {
  const url = new URL(address)
  const key = keyOf(url)
  // Files outside the private folder are readable without a signature, so their address is
  // returned unchanged.
  if (!key.startsWith(privateFolder)) return address
  const expires = String(Date.now() + hourMs)
  url.searchParams.set('expires', expires)
  url.searchParams.set('sign', signatureOf(key, expires))
  return url.href
}

function isReadable(key: string, { searchParams }: URL) {
  if (!key.startsWith(privateFolder)) return true
  const expires = searchParams.get('expires') ?? ''
  // The signature is recomputed from the expiry in the address, so changing `expires` invalidates
  // `sign`. Both are compared as `signedAddress` wrote them, in milliseconds.
  return Number(expires) > Date.now() && searchParams.get('sign') === signatureOf(key, expires)
}

/**
 * The body carries an error code in XML, in the way object storages report errors.
 */
const deny = (context: Context) => context.text('<Code>AccessDenied</Code>', 403)

/** The object storage, and the back end's paths that permit uploads and return addresses. */
export const storage: Area = (world) => {
  const storedFiles = new Map<string, Blob>()
  // The slices of unfinished uploads, by upload id. An entry exists from the opening request until
  // the completing one.
  const slices = new Map<string, Blob[]>()
  const origin = world.sites.files

  // The UUID keeps files with the same name apart. The name loses its directories and the
  // characters that have a meaning in addresses: "docs/a#1.pdf" becomes "a1.pdf". If nothing is
  // left, a default name steps in.
  const newKey = (parent: string, name: string) =>
    `${parent}/${util.uuidV1().replaceAll('-', '')}/${name.replace(/.*[/\\]|[?#%]/g, '') || '文件'}`
  // Stores under the plain key but returns an encoded address. A file already under that key is
  // replaced.
  const storeFile = (key: string, file: Blob) => {
    storedFiles.set(key, file)
    return fileAddress(world, encodeURI(key))
  }

  async function receiveForm(context: Context) {
    const form = await context.req.formData()
    const file = form.get('file')
    // A text field named "file" would be a string, so the type is checked first. `isFormAllowed`
    // also ties the form's key to the signed policy, which is why the key can be used below.
    if (!(file instanceof Blob) || !isFormAllowed(form)) return deny(context)
    storeFile(String(form.get('key')), file)
    return context.body(null, 200)
  }

  /** Handles the upload of a large file in slices. The first request opens the upload, the last one completes it. */
  async function receiveSlice(context: Context, url: URL) {
    // Each request of the upload carries its own signature, so the check comes before any of the
    // three cases.
    if (!authorizeSignedUrl(keyOf(url), context.req.method, url, context.req.header())) return deny(context)
    const uploadId = url.searchParams.get('uploadId')
    if (!uploadId) {
      const newId = util.uuidV4()
      slices.set(newId, [])
      return context.text(`<UploadId>${newId}</UploadId>`)
    }
    const parts = slices.get(uploadId)
    if (!parts) return context.text('<Code>NoSuchUpload</Code>', 404) // the upload is unknown or already complete
    // Part numbers start at 1, so part 3 goes to position 2. Slices may thus arrive out of order,
    // and a repeated one replaces the earlier copy.
    if (url.searchParams.has('partNumber')) parts[Number(url.searchParams.get('partNumber')) - 1] = await context.req.blob()
    else {
      // A request with an upload id but no part number completes the upload: the slices are joined
      // by position, and the id becomes unknown.
      storeFile(keyOf(url), new Blob(parts))
      slices.delete(uploadId)
    }
    return context.body(null, 200)
  }

  return new Hono()
    .post('/appapi/upload/ossSing', async (context) => {
      const { attachmentName, attachmentType } = await bodyOf(context, fileRules)
      // `dir` is the complete key of the file, not a directory. The form policy is valid for this
      // key only.
      const dir = newKey(`attachments/${attachmentType}`, attachmentName)
      return respond(context, { ...createFormPolicy(dir), dir, host: `${origin}/${folder}` })
    })
    .post('/appapi/humanCommon/ossAuthorization', async (context) => {
      const { resourceType } = await bodyOf(context)
      // This grant covers a whole prefix, so the client picks the file names itself. The final
      // slash keeps it from matching a longer type name.
      const keyPrefix = `human/${resourceType}/`
      const path = `/${folder}/${keyPrefix}`
      const { id, secret, token } = createUploadGrant(keyPrefix)
      const keys = { tempSecretId: id, tempSecretKey: secret, tempToken: token }
      return respond(context, { domain: new URL(origin).host, domainPath: origin + path, path, ...keys })
    })
    .post('/appapi/upload/stsToken', async (context) => {
      const { attachmentName } = await bodyOf(context, fileRules)
      const dir = newKey('private/big', attachmentName)
      // The full key serves as the prefix, so the grant is meant for this one file. It lies in the
      // private folder and needs `getDownloadUrl` before it can be read.
      const { id, secret, token } = createUploadGrant(dir)
      const keys = { accessKeyId: id, accessKeySecret: secret, securityToken: token }
      return respond(context, { ...keys, bucket: folder, dir, endpoint: origin, region: 'local' })
    })
    .post('/appapi/common/getDownloadUrl', async (context) => {
      // `signedAddress` throws on text that isn't a URL, so the rule tests this beforehand.
      const { url } = await bodyOf(context, { url: ['文件地址有误', URL.canParse] })
      return respond(context, signedAddress(url))
    })
    .post('/appapi/groupMsg/send', async (context) => {
      const { groupId, resource, fileName } = await bodyOf(context)
      // `resource` is a plain key, as returned in `dir`. Only uploaded files are found here, not
      // the examples.
      const file = storedFiles.get(resource)
      if (!file) return refuse(context, '文件不存在')
      const fileElem = {
        fileName,
        fileSize: file.size,
        UUID: util.uuidV4(),
        url: fileAddress(world, encodeURI(resource)),
        path: '',
        localUrl: '',
      }
      // Posts the message in the name of the signed-in user. This comes after the check, so a
      // missing file leaves no message in the chat.
      world.chat.postFor({ from: userOf(world, context).imUserId, groupID: groupId }, { elemType: ElemType.file, fileElem })
      return respond(context)
    })
    .get('/appapi/contract/download', (context) => respond(context, fileAddress(world, 'examples/法律服务合同.pdf')))
    .post('/appapi/common/upload', async (context) => {
      const { file } = await bodyOf(context, { file: ['请选择文件', isFile] })
      const fileUrl = storeFile(newKey('public', file.name), file)
      return respond(context, { fileUrl, fileName: file.name, fileSize: file.size, fileType: file.type })
    })
    .post('/appapi/agent/basic/imageIdentify', async (context) => {
      const { file } = await bodyOf(context, { file: ['请选择图片', isFile] })
      // The picture is stored but not examined; the recognised values come from `readLicence`.
      const resource = newKey('licences', file.name)
      return respond(context, { ...readLicence(world), resource, resourceUrl: storeFile(resource, file) })
    })
    .post(`/${folder}`, receiveForm)
    .get(`/${folder}/*`, (context) => {
      const url = new URL(context.req.url)
      const key = keyOf(url)
      // An uploaded file takes precedence over an example with the same key.
      const file = storedFiles.get(key) ?? exampleFiles[key]?.()
      if (!file) return context.notFound()
      // A private file can be read with an address from `signedAddress`, or with a request signed
      // by an upload grant that covers the key.
      const isAllowed = isReadable(key, url) || authorizeSignedUrl(key, context.req.method, url, context.req.header())
      return isAllowed ? sendFile(context, file) : deny(context)
    })
    .on(['PUT', 'POST'], `/${folder}/*`, async (context) => {
      const url = new URL(context.req.url)
      // The parameter "Signature" marks the requests for large files, which sign the URL. Other
      // uploads sign in the header and send the file in one piece.
      if (url.searchParams.has('Signature')) return receiveSlice(context, url)
      if (!authorizePut(keyOf(url), url, context.req.header())) return deny(context)
      storeFile(keyOf(url), await context.req.blob())
      return context.body(null, 200)
    })
}

/** Returns an example of what the recognition of a business licence finds. */
function readLicence({ people }: World) {
  // Uses the first customer, so the licence agrees with that customer's data. Where province and
  // city are the same, as with 上海市, the address names the place once.
  const { company, name, province, city } = people.customers[0]!
  return {
    socialCreditCode: '91310000MA1FL0000X',
    compositionForm: '自然人独资',
    natureBusiness: '有限责任公司',
    dateIncorporation: '2019年04月18日',
    regTime: '2019-04-18',
    legalPerson: name,
    unitName: company,
    address: `${province === city ? '' : province}${city}中山路88号`,
    type: '有限责任公司',
  }
}
