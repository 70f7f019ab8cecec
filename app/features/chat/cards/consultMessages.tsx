import type { ReactNode } from 'react'
import type { Message } from '../../../platform/chat'
import { ConsultImgElem } from '../../../records/messageCards'
import { readObject } from '../../../services/readObject'
import { hiddenRow } from './hiddenRow'
import { ConsultPicturesCard } from './pictures/ConsultPicturesCard'
import { readAddresses } from './pictures/PicturesCard'
import { UnsupportedMessage } from './UnsupportedMessage'

/** In a consultation only the client's pictures have a card. */
export function consultMessageBuilder(message: Message): ReactNode {
  if (!message.customElem?.data) return null
  const json = readObject(message.customElem.data)
  if (json?.businessID !== 'ConsultImgElem') return <UnsupportedMessage {...message} />
  return <ConsultPicturesCard {...ConsultImgElem.fromJson(json)!} />
}

/** Hides control messages, and cards without pictures. */
export function consultRowBuilder({ customElem }: Message): ReactNode {
  const json = readObject(customElem?.data)
  const isEmpty = json?.businessID === 'ConsultImgElem' && readAddresses(json.imgUrls).length === 0
  return customElem?.data === 'evaluateInfoNotify' || json?.status === 1 || isEmpty ? hiddenRow : null
}
