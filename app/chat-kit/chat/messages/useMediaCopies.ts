import { useEffect } from 'react'
import { type Message, MessageStatus } from '../../../platform/chat'
import { mediaCopies } from '../../models/mediaCopies'

/** Downloads the media of a visible message to this phone, unless it was sent from here. */
export function useMediaCopies(message: Message) {
  const { msgID, status, isSelf, imageElem, soundElem, videoElem } = message
  const isSentFromThisPhone = isSelf && Boolean(imageElem?.path || soundElem?.path || videoElem?.videoPath)
  // biome-ignore lint/correctness/useExhaustiveDependencies: other changes of the message need no new download
  useEffect(() => {
    if (status === MessageStatus.sent && !isSentFromThisPhone) mediaCopies.download(message)
  }, [msgID, status, isSentFromThisPhone])
}
