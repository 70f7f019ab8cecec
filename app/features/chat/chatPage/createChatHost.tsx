import type { ReactNode } from 'react'
import DownloadIcon from '~icons/ph/download-simple'
import MicrophoneIcon from '~icons/ph/microphone'
import NotepadIcon from '~icons/ph/notebook'
import TextIcon from '~icons/ph/text-t'
import CommonGroupIcon from '~icons/ph/users-three'
import ReportIcon from '~icons/ph/warning'
import type { ChatHost } from '../../../chat-kit/chat/ChatContext'
import type { MorePanelItem } from '../../../chat-kit/chat/input/MorePanelConfig'
import { showTextToast } from '../../../core/pages/toast'
import type { Message } from '../../../platform/chat'
import { customMessageBuilder, rowBuilder } from '../cards/customMessages'
import { groupTipsBuilder } from '../cards/groupTipsBuilder'
import { saveEvidence } from '../evidence/saveEvidence'
import { openMessageFile } from '../files/openMessageFile'
import { UploadList } from '../files/UploadList'
import { sharedHost } from '../shared/AppChatPage'
import { canSaveEvidence } from '../shared/canSaveEvidence'
import { showVoiceInput } from '../speech/showVoiceInput'
import { voiceRecognition } from '../speech/voiceRecognition'
import type { ChatController } from './ChatController'
import { showCommonGroups } from './commonGroups/showCommonGroups'
import styles from './createChatHost.module.css'
import { InputTopButtons } from './InputTopButtons'

/** The app's additions to the chat kit. */
export const createChatHost = (controller: ChatController): ChatHost => ({
  ...sharedHost,
  customMessageBuilder,
  groupTipsBuilder,
  rowBuilder: (message, content) => rowBuilder(message, content, controller.status.hasServiceEnded),
  onTapAvatar: controller.openMember,
  morePanelConfig: { extraItems: createExtraItems(controller) },
  editOnTap: () => showTextToast('只能编辑图片！'),
  extraTipsActionItemBuilder: (message, close) => createExtraMenuItem(controller, message, close),
  showEvidenceBtn: canSaveEvidence(),
  saveEvidenceClick: (messages) => saveEvidence(messages, controller.conversation),
  inputTopBuilder: () => (
    <>
      <UploadList groupID={controller.groupID} />
      <InputTopButtons controller={controller} />
    </>
  ),
  textFieldBuilder: () => controller.status.inputBlockReason && <p className={styles.ban}>{controller.status.inputBlockReason}</p>,
})

function createExtraItems(controller: ChatController): MorePanelItem[] {
  const { isSingle, voiceInput, openNotepad, openReport } = controller
  return [
    isSingle
      ? { id: 'commonGroups', title: '共同群聊', icon: <CommonGroupIcon />, onTap: () => showCommonGroups(controller) }
      : { id: 'notepad', title: '记事本', icon: <NotepadIcon />, onTap: openNotepad },
    { id: 'voiceInput', title: '语音输入', icon: <MicrophoneIcon />, onTap: () => showVoiceInput(voiceInput) },
    { id: 'report', title: '举报', icon: <ReportIcon />, onTap: openReport },
  ]
}

function createExtraMenuItem(controller: ChatController, message: Message, close: () => void) {
  const menuItem = (label: string, icon: ReactNode, onSelect: () => Promise<void>) => (
    <button
      type="button"
      role="menuitem"
      onClick={() => {
        close()
        void onSelect()
      }}
    >
      {icon}
      {label}
    </button>
  )
  if (message.soundElem) return menuItem('转文字', <TextIcon />, () => voiceRecognition(controller, message))
  if (message.fileElem) return menuItem('下载', <DownloadIcon />, () => openMessageFile(message, { download: true }))
  return null
}
