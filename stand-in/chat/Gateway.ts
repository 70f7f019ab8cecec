import {
  type AppFrame,
  ChatCode,
  decodeFrame,
  encodeFrame,
  type Handshake,
  type Packet,
  type PacketConnection,
  type ServiceCalls,
  type Transport,
} from '../../app/platform/chat/protocol'
import { util } from '../../app/platform/util'
import { Session } from './Session'
import type { ChatAccount, ChatState } from './state'
import { emitStatus } from './users'

interface Signature {
  userID: string
  expiresAt: number
}

/** Handles the incoming packets of one connection. */
export interface ConnectionHandler {
  received(packet: Packet): void
  closed(): void
}

export class Gateway {
  private readonly signatures = new Map<string, Signature>()

  constructor(
    private readonly state: ChatState,
    private readonly callsOf: (me: ChatAccount) => ServiceCalls,
  ) {}

  signatureFor(userID: string, seconds: number): string {
    this.state.account(userID) // throws for unknown users
    const signature = util.uuidV4()
    this.signatures.set(signature, { userID, expiresAt: Date.now() + seconds * 1000 })
    return signature
  }

  accept = (link: PacketConnection): ConnectionHandler => {
    let account: ChatAccount | undefined
    let session: Session | undefined
    let userSig = ''
    let isForFiles = false

    const refuse = (code: number, desc: string) => {
      link.send(encodeFrame({ refused: { code, desc } }))
      link.close()
    }
    const checkSignature = (userID: string) => {
      const signature = this.signatures.get(userSig)
      if (signature?.userID !== userID) refuse(ChatCode.signatureWrong, '聊天签名无效')
      else if (signature.expiresAt <= Date.now()) refuse(ChatCode.signatureExpired, '聊天签名已过期')
      else return true
      return false
    }
    const acceptFiles = (sender: ChatAccount) => {
      isForFiles = true
      const { putFile, getServerTime } = this.callsOf(sender)
      session = new Session({ putFile, getServerTime })
      session.connect(link, 0, { welcome: { session: session.id, resumed: false, self: sender.user } })
    }
    const startSession = ({ userID, session: id, seen = 0, purpose, ...rest }: Handshake) => {
      userSig = rest.userSig
      if (!checkSignature(userID)) return
      account = this.state.account(userID)
      if (purpose === 'files') return acceptFiles(account)
      const known = account.session
      if (id && known && known.id !== id && known.before !== id) return refuse(ChatCode.kickedOffline, '账号已在其他设备登录')
      const resumed = !!id && known?.id === id && known.canResumeFrom(seen)
      if (!resumed) {
        if (!id) {
          known?.end(ChatCode.kickedOffline, '账号已在其他设备登录')
          account.push = { token: '', isForeground: true } // the old push token belongs to the other device
        }
        account.session = new Session(this.callsOf(account), id)
      }
      session = account.session!
      session.connect(link, resumed ? seen : 0, { welcome: { session: session.id, resumed, self: account.user } })
      emitStatus(this.state, account)
    }
    const leave = () => {
      if (account?.session === session) account!.session = null
      link.close()
    }

    return {
      received: (packet) => {
        const frame = decodeFrame<AppFrame>(packet)
        if ('knock' in frame) startSession(frame.knock)
        else if (!session?.usesLink(link))
          link.close() // not logged in, or replaced by a newer connection
        else if ('leave' in frame) leave()
        else if (checkSignature(account!.user.userID)) session.handleCall(frame)
      },
      closed: () => {
        if (session?.disconnect(link) && !isForFiles) emitStatus(this.state, account!)
      },
    }
  }

  /** Connects from within the same page. Packets arrive in order but asynchronously, as over a network. */
  connect: Transport = ({ opened, received, closed }) => {
    let isOpen = true
    const later = (work: () => void) => void Promise.resolve().then(work)
    const end = () => {
      if (!isOpen) return
      isOpen = false
      handler.closed()
      closed()
    }
    const handler = this.accept({
      send: (packet) => later(() => isOpen && received(packet)),
      close: () => later(end),
    })
    later(opened)
    return { send: (packet) => later(() => isOpen && handler.received(packet)), close: () => later(end) }
  }
}
