import { useEffect } from 'react'
import { type Message, MessageStatus } from '../../../platform/chat'
import { mediaCopies } from '../../models/mediaCopies'

/** Keeps what a shown message holds on this phone, unless it was sent from here. */
export function useMediaCopies(message: Message) {
  const { msgID, status, isSelf, imageElem, soundElem, videoElem } = message
  const isFromHere = isSelf && Boolean(imageElem?.path || soundElem?.path || videoElem?.videoPath)
  // biome-ignore lint/correctness/useExhaustiveDependencies: once is enough, whatever else becomes of the message
  useEffect(() => {
    if (status === MessageStatus.sent && !isFromHere) mediaCopies.keep(message)
  }, [msgID, status, isFromHere])
}
