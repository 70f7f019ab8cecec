import { createTopRouteCheck } from '../../../core/pages/navigator'
import { showLoadingDuring } from '../../../core/pages/showLoadingDuring'
import { showTextToast } from '../../../core/pages/toast'
import { clipboard } from '../../../platform/clipboard'
import { wait } from '../../../platform/wait'
import type { TimeLineRecords } from '../../../records/resources'
import { TimeLineBatchDownLoad } from '../../../services/files/TimeLineBatchDownLoad'
import { WechatTools } from '../../../services/WechatTools'
import { SavePhoto } from '../../../ui/media/SavePhoto'
import { postKinds } from '../TimeLineFilter'
import { showTimeLineDialog } from './showTimeLineDialog'

/** Time to read the toast before WeChat opens. */
const readingMs = 1200

const addressesOf = ({ attachmentList }: TimeLineRecords) => attachmentList?.flatMap(({ attachmentUrl }) => attachmentUrl || []) ?? []

/** Copies the text of a post. Resolves to false if there is none, or if copying fails. */
const copyText = async ({ content }: TimeLineRecords) =>
  Boolean(content) &&
  clipboard.writeText(content!).then(
    () => true,
    () => false,
  )

/** Shares a post in a WeChat chat or in the user's WeChat moments. */
export async function sharePost(post: TimeLineRecords, scene: 'chat' | 'moments') {
  const { attachmentList, content, momentsType } = post
  if (!attachmentList) return
  if (attachmentList.length === 0) return content ? WechatTools.wechatShareText(content, scene) : undefined
  if (momentsType === postKinds.link) return shareLink(post, scene)
  if (addressesOf(post).length === 0) return
  if (momentsType === postKinds.video) return scene === 'chat' ? sendVideo(post) : postVideo(post)
  if (momentsType === postKinds.pictures) return scene === 'chat' ? sendPictures(post) : postPictures(post)
}

async function shareLink({ attachmentList }: TimeLineRecords, scene: 'chat' | 'moments') {
  const { attachmentUrl, linkTitle, linkCover, linkExcerpt } = attachmentList![0]!
  if (!attachmentUrl) return
  const previewOptions = { shareTimeLineImage: linkCover, description: linkExcerpt }
  await WechatTools.wechatShareLink(scene === 'chat' ? 'session' : 'timeLine', attachmentUrl, linkTitle, previewOptions)
}

async function sendVideo(post: TimeLineRecords) {
  const isOnTop = createTopRouteCheck()
  const paths = await TimeLineBatchDownLoad.batchDownLoad(addressesOf(post), { suffi: 'mp4' })
  if (!isOnTop()) return
  for (const path of paths?.filter(Boolean) ?? []) await WechatTools.wechatShareFile(path, { title: `${post.name || '视频'}.mp4` })
}

async function sendPictures(post: TimeLineRecords) {
  const isOnTop = createTopRouteCheck()
  if (await copyText(post)) showTextToast('文案复制成功')
  const paths = await TimeLineBatchDownLoad.batchDownLoad(addressesOf(post))
  const [firstPath, ...otherPaths] = paths?.filter(Boolean) ?? []
  if (firstPath && isOnTop()) await WechatTools.wechatShareLocalFile(firstPath, otherPaths)
}

async function postVideo(post: TimeLineRecords) {
  const isOnTop = createTopRouteCheck()
  const [address] = addressesOf(post)
  if (!(await SavePhoto.saveVideo(address!, { showToast: false }))) return
  showTextToast((await copyText(post)) ? '文案复制成功,视频已保存到相册' : '视频已保存到相册')
  await wait(readingMs)
  if (isOnTop()) await WechatTools.openWeChat()
}

async function postPictures(post: TimeLineRecords) {
  if (!(await SavePhoto.requestPermission())) return
  const isOnTop = createTopRouteCheck()
  const addresses = addressesOf(post)
  const isSinglePicture = post.attachmentList!.length === 1
  const hasText = await copyText(post)
  const pendingSaves: Promise<boolean>[] = []
  // The images are downloaded in parallel, but saved to the gallery in their order.
  for (const address of addresses) pendingSaves.push(SavePhoto.saveNetworkImg(address, { showLoading: false, after: pendingSaves.at(-1) }))
  // This copy stays on the phone when the user deletes the downloaded images.
  const pendingKeptPath = isSinglePicture ? '' : TimeLineBatchDownLoad.storeShownImage(addresses[0]!)
  const [saveResults, keptPath] = await showLoadingDuring(Promise.all([Promise.all(pendingSaves), pendingKeptPath]))
  const hasPictures = saveResults.every(Boolean)
  if (!saveResults.some(Boolean) || !isOnTop()) return
  if (isSinglePicture) return showTextToast(hasText ? '文案复制成功,图片已保存到相册' : '图片已保存到相册')
  const wantsToPost = await showTimeLineDialog(() => TimeLineBatchDownLoad.clearAllFile(keptPath), { hasPictures, hasText })
  if (wantsToPost) await WechatTools.openWeChat()
}
