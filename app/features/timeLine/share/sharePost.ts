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
  const looks = { shareTimeLineImage: linkCover, description: linkExcerpt }
  await WechatTools.wechatShareLink(scene === 'chat' ? 'session' : 'timeLine', attachmentUrl, linkTitle, looks)
}

async function sendVideo(post: TimeLineRecords) {
  const isStillHere = createTopRouteCheck()
  const paths = await TimeLineBatchDownLoad.batchDownLoad(addressesOf(post), { suffi: 'mp4' })
  if (!isStillHere()) return
  for (const path of paths?.filter(Boolean) ?? []) await WechatTools.wechatShareFile(path, { title: `${post.name || '视频'}.mp4` })
}

async function sendPictures(post: TimeLineRecords) {
  const isStillHere = createTopRouteCheck()
  if (await copyText(post)) showTextToast('文案复制成功')
  const paths = await TimeLineBatchDownLoad.batchDownLoad(addressesOf(post))
  const [first, ...more] = paths?.filter(Boolean) ?? []
  if (first && isStillHere()) await WechatTools.wechatShareLocalFile(first, more)
}

async function postVideo(post: TimeLineRecords) {
  const isStillHere = createTopRouteCheck()
  const [address] = addressesOf(post)
  if (!(await SavePhoto.saveVideo(address!, { showToast: false }))) return
  showTextToast((await copyText(post)) ? '文案复制成功,视频已保存到相册' : '视频已保存到相册')
  await wait(readingMs)
  if (isStillHere()) await WechatTools.openWeChat()
}

async function postPictures(post: TimeLineRecords) {
  if (!(await SavePhoto.requestPermission())) return
  const isStillHere = createTopRouteCheck()
  const addresses = addressesOf(post)
  const isAlone = post.attachmentList!.length === 1
  const hasText = await copyText(post)
  const saving: Promise<boolean>[] = []
  // The images are downloaded in parallel, but saved to the gallery in their order.
  for (const address of addresses) saving.push(SavePhoto.saveNetworkImg(address, { showLoading: false, after: saving.at(-1) }))
  const keeping = isAlone ? '' : TimeLineBatchDownLoad.keepSeen(addresses[0]!) // not deleted with the other downloads
  const [saved, kept] = await showLoadingDuring(Promise.all([Promise.all(saving), keeping]))
  const hasPictures = saved.every(Boolean)
  if (!saved.some(Boolean) || !isStillHere()) return
  if (isAlone) return showTextToast(hasText ? '文案复制成功,图片已保存到相册' : '图片已保存到相册')
  const wantsToPost = await showTimeLineDialog(() => TimeLineBatchDownLoad.clearAllFile(kept), { hasPictures, hasText })
  if (wantsToPost) await WechatTools.openWeChat()
}
