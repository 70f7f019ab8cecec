import type { ReactNode } from 'react'
import type { Message } from '../../../platform/chat'
import { ConsultImgElem } from '../../../records/messageCards'
import { readJsonObject } from '../../../services/readJsonObject'
import { hiddenRow } from './hiddenRow'
import { ConsultPicturesCard } from './pictures/ConsultPicturesCard'
import { readPictureUrls } from './pictures/PicturesCard'
import { UnsupportedMessage } from './UnsupportedMessage'

/** In a consultation only the client's pictures have a card. */
export function consultMessageBuilder(message: Message): ReactNode {
  if (!message.customElem?.data) return null
  const json = readJsonObject(message.customElem.data)
  if (json?.businessID !== 'ConsultImgElem') return <UnsupportedMessage {...message} />
  return <ConsultPicturesCard {...ConsultImgElem.fromJson(json)!} />
}

/** Hides control messages, and cards without pictures. */
export function consultRowBuilder({ customElem }: Message): ReactNode {
  const json = readJsonObject(customElem?.data)
  const isEmpty = json?.businessID === 'ConsultImgElem' && readPictureUrls(json.imgUrls).length === 0
  return customElem?.data === 'evaluateInfoNotify' || json?.status === 1 || isEmpty ? hiddenRow : null
}
