import { when } from 'mobx'
import { showTextToast } from '../../../../core/pages/toast'
import { type AudioPlayer, audio } from '../../../../platform/audio'
import { type Message, MessageStatus } from '../../../../platform/chat'
import { firstExisting } from '../../../models/downloads'
import { chatGlobalModel } from '../../../models/KitChatGlobalModel'
import type { KitChatSeparateViewModel } from '../../../models/KitChatSeparateViewModel'

/** Plays the voice messages of all chats, one at a time. */
class VoicePlayer {
  private player: AudioPlayer | undefined
  /** The chat whose message is playing. */
  private chat: KitChatSeparateViewModel | null = null
  private stopWaiting = () => {}

  /** Plays a voice message. Stops when its chat closes or the message is revoked. */
  async play({ msgID, isSelf, soundElem }: Message, chat: KitChatSeparateViewModel) {
    if (!soundElem) return
    this.stop()
    this.chat = chat
    chat.currentPlayedMsgId = msgID
    const isRevoked = () => chatGlobalModel.messages.get(msgID)?.status === MessageStatus.revoked
    this.stopWaiting = when(() => chat.currentPlayedMsgId !== msgID || isRevoked(), this.stop)
    const { path, localUrl, url } = soundElem
    const source = (await firstExisting(isSelf && path, localUrl)) || url
    const isStillChosen = () => this.chat === chat && chat.currentPlayedMsgId === msgID
    if (!isStillChosen()) return
    this.player ??= this.makePlayer()
    await this.player.play(source).catch(() => {
      if (!isStillChosen()) return
      this.stop()
      showTextToast('语音播放失败')
    })
  }

  stop = () => {
    this.stopWaiting()
    if (this.chat) this.chat.currentPlayedMsgId = ''
    this.chat = null
    void this.player?.stop()
  }

  private makePlayer() {
    const player = audio.create()
    player.onState((state) => state !== 'playing' && this.chat && this.stop())
    return player
  }
}
export const voicePlayer = new VoicePlayer()
