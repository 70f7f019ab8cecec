import type { Conversation } from '../../../platform/chat'

type Pictured = Pick<Conversation, 'faceUrl'>

/** The back end encodes the kind and state of a group in the URL of its picture. */
export const isConsultation = ({ faceUrl }: Pictured) => faceUrl.includes('t=1')
export const isInternal = ({ faceUrl }: Pictured) => faceUrl.includes('t=2')
export const isServiceExpired = ({ faceUrl }: Pictured) => faceUrl.includes('vipType=0')
export const isHiddenGroup = ({ faceUrl }: Pictured) => faceUrl.includes('d=1')
