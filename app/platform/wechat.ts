import { files } from './files'
import { fileExport, isShareUnfinished } from './files/fileExport'
import { http } from './http'
import { openSheet, sheetButton, sheetText } from './screens/openSheet'
import { Signal } from './signal'
import { chooseOutcome } from './simulation/chooseOutcome'
import { notifyBackEnd } from './simulation/notifyBackEnd'
import { simulateAppSwitch } from './simulation/simulateAppSwitch'
import { stableId } from './simulation/stableId'
import { util } from './util'

export interface WechatResponse {
  kind: 'auth' | 'pay' | 'other'
  /** 0 succeeded, -1 failed, -2 cancelled, -4 refused. */
  errCode: number
  code: string
  state: string
}

interface WechatPayment {
  appId: string
  partnerId: string
  prepayId: string
  packageValue: string
  nonceStr: string
  timeStamp: number
  sign: string
  extData: string
}

export interface WechatShare {
  kind: 'file' | 'image' | 'page' | 'text'
  /** A web address, a file path, or the text itself. */
  source: string
  /** Paths of more files to share with the first. */
  more?: string[]
  scene: 'chat' | 'moments'
  title: string
  description?: string
  thumbnail?: string
  /** Called after a file has loaded, which can take long. If this returns false, nothing is shared. */
  isWanted?: () => boolean
}

export const wechatResponses = new Signal<WechatResponse>()

const respond = (kind: WechatResponse['kind'], errCode: number, { code = '', state = '' } = {}) =>
  wechatResponses.fire({ kind, errCode, code, state })

/** Enough for a big file on a slow connection. */
const fetchTimeoutMs = 600_000

async function fetchFile(url: string, title: string): Promise<File> {
  const bytes = await http.getBytes(url, fetchTimeoutMs)
  const name = title.includes('.') ? title : `${title}.${bytes.type.split('/')[1]}`
  return new File([bytes], name, { type: bytes.type })
}

/** Returns the data for the phone's share sheet: the file if it can be shared, otherwise its address. */
async function createShareData({ kind, source, more = [], title, description }: WechatShare): Promise<ShareData> {
  if (kind === 'text') return { text: source }
  const link = { title, text: description, url: source }
  if (kind === 'page') return link
  if (source.startsWith('/')) {
    const loadedFiles = await Promise.all([source, ...more].map(files.read))
    return { files: kind === 'file' ? loadedFiles.map((file) => new File([file], title, { type: file.type })) : loadedFiles }
  }
  const file = await fetchFile(source, title).catch(() => null)
  return file && navigator.canShare({ files: [file] }) ? { files: [file] } : link
}

/** Browsers share only shortly after a touch. If loading the file took longer, the user is asked for another touch. */
const isTouchFresh = async () =>
  navigator.userActivation.isActive || (await chooseOutcome('分享到微信', { share: '分享', cancelled: '取消' })) === 'share'

async function shareByPhone(data: ShareData): Promise<number> {
  if (!(await isTouchFresh())) return -2
  try {
    await navigator.share(data)
    return 0
  } catch (error) {
    if ((error as Error).name === 'NotAllowedError' && data.files) return saveInstead(data.files)
    if (isShareUnfinished(error)) return -2
    throw error
  }
}

/**
 * Saves files that the browser has refused to share. `canShare` accepts all files, but `share` then refuses Word files and
 * archives, more than 50 MB, or more than ten files.
 */
async function saveInstead(refusedFiles: File[]): Promise<number> {
  for (const file of refusedFiles) fileExport.save(file, file.name)
  const text = sheetText('文件已保存到手机的下载文件夹，请在微信的聊天中选择“文件”发送')
  await openSheet('浏览器不能直接分享这些文件', text, sheetButton('知道了', 'ok')).closed
  return -2
}

async function simulateShare({ kind, source, more, scene, title }: WechatShare): Promise<number> {
  const kindText = { file: '文件', image: '图片', page: '链接', text: '文字' }[kind]
  const count = more?.length ? `等${more.length + 1}个` : ''
  const text = `${kindText}「${kind === 'text' ? source : title}」${count}发到${scene === 'chat' ? '聊天' : '朋友圈'}`
  return (await simulateAppSwitch(() => chooseOutcome('模拟微信分享', { sent: '发送', cancelled: '取消' }, { text }))) === 'sent' ? 0 : -2
}

/** Results come only through `onResponse`. */
export const wechat = {
  register: async (_appId: string, _universalLink: string) => true,
  isInstalled: async () => true,
  onResponse: wechatResponses.on,

  async open() {
    if (/Android/.test(navigator.userAgent)) location.href = 'weixin://'
    else await simulateAppSwitch(() => chooseOutcome('模拟微信', { back: '返回应用' }))
  },

  /** The code is valid for one login, and identifies the user's WeChat account to the back end. */
  async auth(_scope: string, state: string) {
    const outcome = await simulateAppSwitch(() => chooseOutcome('模拟微信登录', { allowed: '同意', refused: '拒绝', cancelled: '取消' }))
    if (outcome === 'allowed') respond('auth', 0, { code: `${stableId('wechat')}.${util.uuidV4()}`, state })
    else respond('auth', outcome === 'refused' ? -4 : -2, { state })
  },

  async pay({ prepayId }: WechatPayment) {
    const outcome = await simulateAppSwitch(async () => {
      const chosen = await chooseOutcome('模拟微信支付', { paid: '支付成功', failed: '支付失败', cancelled: '取消支付' })
      if (chosen === 'paid') await notifyBackEnd('payment', { prepayId })
      return chosen
    })
    respond('pay', { paid: 0, failed: -1, cancelled: -2 }[outcome])
  },

  async share(share: WechatShare) {
    const data = 'share' in navigator ? await createShareData(share) : null
    if (share.isWanted?.() === false) return respond('other', -2)
    const canShare = data !== null && navigator.canShare(data)
    respond('other', await (canShare ? shareByPhone(data) : simulateShare(share)))
  },

  async openMiniProgram(_id: string, path: string, _version: 'release') {
    await simulateAppSwitch(async () => {
      const chosen = await chooseOutcome('模拟微信小程序', { subscribed: '开启微信通知', back: '返回应用' })
      if (chosen === 'subscribed') await notifyBackEnd('miniProgram', { path })
    })
  },
}
