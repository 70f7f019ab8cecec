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

  accept = (connection: PacketConnection): ConnectionHandler => {
    let account: ChatAccount | undefined
    let session: Session | undefined
    let userSig = ''
    let isForFiles = false

    const refuse = (code: number, desc: string) => {
      connection.send(encodeFrame({ refused: { code, desc } }))
      connection.close()
    }
    const checkSignature = (userID: string) => {
      const signature = this.signatures.get(userSig)
      if (signature?.userID !== userID) refuse(ChatCode.signatureWrong, '聊天签名无效')
      else if (signature.expiresAt <= Date.now()) refuse(ChatCode.signatureExpired, '聊天签名已过期')
      else return true
      return false
    }
    const startFileSession = (sender: ChatAccount) => {
      isForFiles = true
      const { putFile, getServerTime } = this.callsOf(sender)
      session = new Session({ putFile, getServerTime })
      session.connect(connection, 0, { welcome: { session: session.id, resumed: false, self: sender.user } })
    }
    const startSession = ({ userID, session: sessionId, seen = 0, purpose, ...rest }: Handshake) => {
      userSig = rest.userSig
      if (!checkSignature(userID)) return
      account = this.state.account(userID)
      if (purpose === 'files') return startFileSession(account)
      const previousSession = account.session
      if (sessionId && previousSession && previousSession.id !== sessionId && previousSession.replacedId !== sessionId)
        return refuse(ChatCode.kickedOffline, '账号已在其他设备登录')
      const resumed = !!sessionId && previousSession?.id === sessionId && previousSession.canResumeFrom(seen)
      if (!resumed) {
        if (!sessionId) {
          previousSession?.end(ChatCode.kickedOffline, '账号已在其他设备登录')
          account.push = { token: '', isForeground: true } // the old push token belongs to the previous device
        }
        account.session = new Session(this.callsOf(account), sessionId)
      }
      session = account.session!
      session.connect(connection, resumed ? seen : 0, { welcome: { session: session.id, resumed, self: account.user } })
      emitStatus(this.state, account)
    }
    const leave = () => {
      if (account?.session === session) account!.session = null
      connection.close()
    }

    return {
      received: (packet) => {
        const frame = decodeFrame<AppFrame>(packet)
        if ('knock' in frame) startSession(frame.knock)
        else if (!session?.usesConnection(connection))
          connection.close() // the connection has no login yet, or a newer connection has replaced it
        else if ('leave' in frame) leave()
        else if (checkSignature(account!.user.userID)) session.handleCall(frame)
      },
      closed: () => {
        if (session?.disconnect(connection) && !isForFiles) emitStatus(this.state, account!)
      },
    }
  }

  /** Connects an app that runs in the same page. Packets arrive in order but asynchronously, as over a network. */
  connect: Transport = ({ opened, received, closed }) => {
    let isOpen = true
    const defer = (work: () => void) => void Promise.resolve().then(work)
    const disconnect = () => {
      if (!isOpen) return
      isOpen = false
      handler.closed()
      closed()
    }
    const handler = this.accept({
      send: (packet) => defer(() => isOpen && received(packet)),
      close: () => defer(disconnect),
    })
    defer(opened)
    return { send: (packet) => defer(() => isOpen && handler.received(packet)), close: () => defer(disconnect) }
  }
}
