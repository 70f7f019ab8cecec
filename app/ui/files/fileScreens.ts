import type { FileScreens } from '../../services/files/loadFileScreens'
import { ImageVideoPreview } from '../media/ImageVideoPreview'
import { askPermission } from '../permissions/askPermission'
import { showVoicePlayback } from './VoicePlayback'

export const fileScreens: FileScreens = {
  openImage: (path) => ImageVideoPreview.openPreview([path]),
  openAudio: showVoicePlayback,
  openVideo: (path) => ImageVideoPreview.openPreview([{ url: path, type: 'video' }]),
  askForStorage: () =>
    askPermission('storage', {
      explains: false,
      refusal: { title: '文件下载', text: '还未开启存储访问权限，是否开启存储访问权限？' },
    }),
}
