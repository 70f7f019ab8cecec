import { whileLoggedIn } from '../../../../core/account/loginSignal'
import { showTextToast } from '../../../../core/pages/toast'
import { ElemType, ImageType, type Message } from '../../../../platform/chat'
import { gallery } from '../../../../platform/gallery'
import { SavePhoto } from '../../../../ui/media/SavePhoto'
import { fetchFile, firstExisting } from '../../../models/downloads'
import { openVideoScreen } from './VideoScreen'

/** Plays the video of a message over the whole screen. */
export async function openVideo({ msgID, isSelf, videoElem }: Message) {
  if (!videoElem) return
  const { videoPath, localVideoUrl, videoUrl } = videoElem
  const findFile = () => firstExisting(isSelf && videoPath, localVideoUrl)
  const fetchVideo = () => fetchFile({ msgID, elemType: ElemType.video, imageType: ImageType.original, isSnapshot: false })

  async function save() {
    if (!(await SavePhoto.requestPermission())) return
    const path = (await findFile()) || (await whileLoggedIn(fetchVideo()))
    const isSaved = path !== '' && (await gallery.saveFile(path)).isSuccess
    showTextToast(isSaved ? '视频保存成功' : '视频保存失败')
  }

  openVideoScreen({ url: (await findFile()) || videoUrl, onSave: save })
}
