import { loginSignal } from '../core/account/loginSignal'
import { StorageManager } from '../core/account/StorageManager'
import { navigator } from '../core/pages/navigator'
import { showLoadingDuring } from '../core/pages/showLoadingDuring'
import { showTextToast } from '../core/pages/toast'
import { serverClock } from '../platform/serverClock'
import { util } from '../platform/util'
import { type WechatResponse, type WechatShare, wechat } from '../platform/wechat'
import type { PayEntity } from '../records/pending'

const {
  VITE_WECHAT_APP_ID: appId,
  VITE_WECHAT_UNIVERSAL_LINK: universalLink,
  VITE_WECHAT_MINI_PROGRAM_ID: miniProgramId,
} = import.meta.env as Record<string, string>
const appName = 'Quillory'
const cancelledCode = -2
const refusedCode = -4

type Scene = WechatShare['scene']

let registration: Promise<boolean> | null = null
/** The login that waits for a response of WeChat. */
let pendingLogin: { state: string; settle(code: string | null): void } | null = null
let settlePayment: (isPaid: boolean) => void = () => {}

async function register(): Promise<boolean> {
  const isRegistered = await wechat.register(appId!, universalLink!)
  if (isRegistered) wechat.onResponse(handleResponse)
  else registration = null
  return isRegistered
}

function handleResponse(response: WechatResponse) {
  if (response.kind === 'auth') handleLoginResponse(response)
  if (response.kind === 'pay') settlePayment(response.errCode === 0)
}

/** Ignores a response with another `state`, because the app has not requested it, or no longer waits for it. */
function handleLoginResponse({ errCode, code, state }: WechatResponse) {
  if (!pendingLogin || state !== pendingLogin.state) return
  if (errCode === cancelledCode) showTextToast('取消登录')
  else if (errCode === refusedCode) showTextToast('拒绝登录')
  else if (errCode !== 0) showTextToast('登录失败')
  pendingLogin.settle(errCode === 0 && code ? code : null)
  pendingLogin = null
}

/** Endings for the titles of shared files, by the type that the address contains. */
const fileEndings = [
  ['docx', '.docx'],
  ['doc', '.doc'],
  ['pdf', '.pdf'],
  ['txt', '(文本).txt'],
  ['png', '(图片).png'],
  ['jpg', '(图片).jpg'],
  ['jpeg', '(图片).jpeg'],
  ['mp4', '(视频).mp4'],
] as const

function addFileEnding(title: string, address: string): string {
  const fileName = address.split('/').at(-1)!
  const [, ending = ''] = fileEndings.find(([kind]) => fileName.includes(`.${kind}`)) ?? []
  return title.includes('.') ? title : title + ending
}

/** Downloading a file can take long. It is shared only if the same user is still on the same page. */
async function share(content: WechatShare) {
  const [signal, page] = [loginSignal(), navigator.topPage]
  await WechatTools.initWechatSdk()
  await wechat.share({ ...content, isWanted: () => !signal.aborted && navigator.topPage === page })
}

/** If WeChat is not installed, each operation shows a hint, and continues. */
export const WechatTools = {
  /** Resolves to whether the app is registered with WeChat. Otherwise WeChat does not respond. */
  async initWechatSdk(): Promise<boolean> {
    registration ??= register()
    const isRegistered = await registration
    if (!isRegistered) showTextToast('注册失败，请重试')
    else if (!(await wechat.isInstalled())) showTextToast('该手机未安装微信，请先安装')
    return isRegistered
  },

  /**
   * Resolves to a code that identifies the user's WeChat account to the back end, or to null if the login fails or a newer one
   * starts. The code is '' if an earlier login is still valid and `fresh` is not set.
   */
  async wechatLogin({ fresh = false } = {}): Promise<string | null> {
    if (!(await WechatTools.initWechatSdk())) return null
    pendingLogin?.settle(null)
    pendingLogin = null
    const { wechatAccessToken, wechatAccessTokenExpire } = StorageManager
    if (!fresh && wechatAccessToken && (wechatAccessTokenExpire ?? 0) > serverClock.seconds) return ''
    const { promise, resolve: settle } = Promise.withResolvers<string | null>()
    pendingLogin = { state: util.uuidV4(), settle }
    void wechat.auth('snsapi_userinfo', pendingLogin.state)
    return promise
  },

  /** Resolves to whether the order was paid, according to WeChat. Only the back end knows for certain. */
  async wechatPay(order: PayEntity | null | undefined): Promise<boolean> {
    if (!(await WechatTools.initWechatSdk())) return false
    const { promise: outcome, resolve } = Promise.withResolvers<boolean>()
    settlePayment = resolve
    void wechat.pay({
      appId: order?.appId ?? '',
      partnerId: order?.partnerId ?? '',
      prepayId: order?.prepayId ?? '',
      packageValue: order?.packageValue ?? '',
      nonceStr: order?.nonceStr ?? '',
      timeStamp: /^\d+$/.test(order?.timeStamp ?? '') ? Number(order!.timeStamp) : 0,
      sign: order?.sign ?? '',
      extData: order?.extData ?? '',
    })
    return outcome
  },

  /** `source` is a URL, or a path on this phone. */
  wechatShareFile: (source: string, { title }: { title?: string | null } = {}) =>
    showLoadingDuring(share({ kind: 'file', source, scene: 'chat', title: addFileEnding(title ?? appName, source) }), '分享中'),

  /** Shares one image, or several together. */
  wechatShareLocalFile: (path: string, more?: string[]) => share({ kind: 'image', source: path, more, scene: 'chat', title: appName }),

  wechatShareLink: (
    type: 'session' | 'timeLine',
    url: string,
    title: string | null,
    { description, shareTimeLineImage }: { description?: string | null; shareTimeLineImage?: string | null } = {},
  ) =>
    share({
      kind: 'page',
      source: url,
      scene: type === 'session' ? 'chat' : 'moments',
      title: title ?? '',
      description: description ?? '',
      thumbnail: shareTimeLineImage || '/icons/icon-192.png',
    }),

  wechatShareText: (text: string, scene: Scene = 'chat') => share({ kind: 'text', source: text, scene, title: text, description: text }),

  wechatShareNetImage: (url: string, scene: Scene = 'chat') =>
    share({ kind: 'image', source: url, scene, title: `法律问题，问${appName}` }),

  async openWeChatMiniProgram() {
    await WechatTools.initWechatSdk()
    const { userId } = StorageManager.userLoginEntity ?? {}
    await wechat.openMiniProgram(miniProgramId!, `subPages/index/appTransfer?userId=${userId ?? ''}`, 'release')
  },

  async openWeChat() {
    await WechatTools.initWechatSdk()
    await wechat.open()
  },
}
