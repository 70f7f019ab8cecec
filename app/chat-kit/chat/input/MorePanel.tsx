import { useEffect, useState } from 'react'
import CameraIcon from '~icons/ph/camera'
import FileIcon from '~icons/ph/folder'
import PhotoIcon from '~icons/ph/image'
import VoiceCallIcon from '~icons/ph/phone'
import VideoCallIcon from '~icons/ph/video-camera'
import { chat } from '../../../platform/chat'
import { dataOf } from '../../core/responses'
import { useChat } from '../ChatContext'
import { sendFromCamera, sendFromFiles, sendFromGallery } from '../sendingFiles/pickMedia'
import styles from './MorePanel.module.css'
import { isAllowed, type MorePanelItem } from './MorePanelConfig'
import { startCall } from './startCall'

/** The panel behind "+": camera, photos, files, calls, and entries that the app adds. */
export function MorePanel() {
  const { model, host } = useChat()
  const [canCall, setCanCall] = useState(false)
  useEffect(() => {
    void dataOf(chat.calls.isPresent()).then((isPresent) => setCanCall(isPresent === true))
  }, [])

  const callItems: MorePanelItem[] = [
    { id: 'videoCall', title: '视频通话', icon: <VideoCallIcon />, onTap: () => startCall(model, 'video') },
    { id: 'voiceCall', title: '语音通话', icon: <VoiceCallIcon />, onTap: () => startCall(model, 'audio') },
  ]
  const items: MorePanelItem[] = [
    { id: 'screen', title: '拍摄', icon: <CameraIcon />, onTap: () => sendFromCamera(model) },
    { id: 'photo', title: '照片', icon: <PhotoIcon />, onTap: () => sendFromGallery(model, host.editOnTap) },
    { id: 'file', title: '文件', icon: <FileIcon />, onTap: () => sendFromFiles(model) },
    ...(canCall ? callItems : []),
    ...(host.morePanelConfig?.extraItems ?? []),
  ]
  return (
    <div className={styles.panel}>
      {items
        .filter((item) => isAllowed(item, host.morePanelConfig ?? {}))
        .map(({ id, title, icon, onTap }) => (
          <button key={id} type="button" onClick={() => onTap()}>
            <span className={styles.icon}>{icon}</span>
            {title}
          </button>
        ))}
    </div>
  )
}
