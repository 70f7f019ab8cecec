import type { GroupChange, Member } from './records'
import { ElemType, type GroupTip, groupConversationID, type ImageType, MessageStatus, singleConversationID } from './values'

export interface TextElem {
  text: string
}

export interface CustomElem {
  data: string
}

export interface MessageImage {
  uuid: string
  type: ImageType
  size: number
  width: number
  height: number
  url: string
  /** The path of the copy on this phone, or ''. */
  localUrl: string
}

export interface ImageElem {
  /** The path from which this phone sends the image, or ''. */
  path: string
  imageList: MessageImage[]
}

export interface SoundElem {
  path: string
  UUID: string
  dataSize: number
  duration: number
  url: string
  localUrl: string
}

export interface VideoElem {
  videoPath: string
  UUID: string
  videoSize: number
  duration: number
  videoUrl: string
  localVideoUrl: string
  snapshotPath: string
  snapshotWidth: number
  snapshotHeight: number
  snapshotUrl: string
  localSnapshotUrl: string
}

export const coverIDOf = (videoID: string) => `${videoID}s`

export interface FileElem {
  path: string
  fileName: string
  fileSize: number
  UUID: string
  url: string
  localUrl: string
}

export interface FaceElem {
  index: number
  data: string
}

export interface MergerElem {
  title: string
  abstractList: string[]
}

export interface GroupTipsElem {
  groupID: string
  type: GroupTip
  opMember: Member
  memberList: Member[]
  groupChanges: GroupChange[]
  /** `muteTime` in seconds; 0 when the member may speak again. */
  memberChanges: { userID: string; muteTime: number }[]
  memberCount: number
}

/** A message's kind and the one element that goes with it. */
export interface Content {
  elemType: ElemType
  textElem?: TextElem
  customElem?: CustomElem
  imageElem?: ImageElem
  soundElem?: SoundElem
  videoElem?: VideoElem
  fileElem?: FileElem
  faceElem?: FaceElem
  mergerElem?: MergerElem
  groupTipsElem?: GroupTipsElem
}

export interface Message extends Content {
  /** Empty until the message is passed to `sendMessage`. */
  msgID: string
  /** The id that the message got when it was created, before it was sent. */
  id: string
  seq: string
  /** In seconds. */
  timestamp: number
  sender: string
  /** The other person of a single chat. */
  userID: string | null
  groupID: string | null
  nickName: string
  nameCard: string
  friendRemark: string
  faceUrl: string
  isSelf: boolean
  isPeerRead: boolean
  needReadReceipt: boolean
  status: MessageStatus
  cloudCustomData: string
  localCustomData: string
  localCustomInt: number
  /** Set while a revoke or delete by the user has not been confirmed by the service. */
  leaving?: Removal
  /** The position of an unsent message: behind the message with this `seq`, or `endPosition` while it is being sent. */
  after?: number
}

export const endPosition = 2 ** 50

export type Removal = 'revoke' | 'delete'

/** Returns a message with these fields. The others get default values. */
export const messageWith = (fields: Partial<Message>): Message => ({
  msgID: '',
  id: '',
  seq: '',
  timestamp: 0,
  sender: '',
  userID: null,
  groupID: null,
  nickName: '',
  nameCard: '',
  friendRemark: '',
  faceUrl: '',
  isSelf: false,
  isPeerRead: false,
  needReadReceipt: false,
  status: MessageStatus.sent,
  elemType: ElemType.none,
  cloudCustomData: '',
  localCustomData: '',
  localCustomInt: 0,
  ...fields,
})

export const conversationIDOf = ({ userID, groupID }: Pick<Message, 'userID' | 'groupID'>) =>
  groupID ? groupConversationID(groupID) : singleConversationID(userID ?? '')

/** Only the message's `Content`, without its other fields. */
export function messageContentOf(message: Content): Content {
  const { elemType, textElem, customElem, imageElem, soundElem, videoElem, fileElem, faceElem, mergerElem, groupTipsElem } = message
  return { elemType, textElem, customElem, imageElem, soundElem, videoElem, fileElem, faceElem, mergerElem, groupTipsElem }
}
