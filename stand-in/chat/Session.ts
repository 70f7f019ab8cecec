import {
  type AppFrame,
  ChatCode,
  ChatError,
  type ChatEvents,
  type ChatResponse,
  type EventFrame,
  encodeFrame,
  failure,
  type PacketConnection,
  type ServiceCalls,
  type ServiceFrame,
  success,
} from '../../app/platform/chat/protocol'
import { util } from '../../app/platform/util'

type CallFrame = Extract<AppFrame, { call: unknown }>
type Values<Handler> = Handler extends (...values: infer Given) => void ? Given : never

const maxEvents = 10_000

/**
 * One login of an account, across reconnects. Keeps responses and events until the app has confirmed them, so that none is lost
 * or repeated.
 */
export class Session {
  readonly id = util.uuidV4()
  private connection: PacketConnection | null = null
  private events: EventFrame[] = []
  private lastEventNumber = 0
  private readonly responses = new Map<number, ChatResponse<unknown>>()

  /** `replacedId` is the id of the previous session. The app reconnects with that id if it never received this session's id. */
  constructor(
    private readonly calls: Partial<ServiceCalls>,
    readonly replacedId = '',
  ) {}

  get isConnected() {
    return this.connection !== null
  }

  usesConnection = (connection: PacketConnection) => this.connection === connection

  canResumeFrom = (lastReceivedEvent: number) =>
    lastReceivedEvent <= this.lastEventNumber && lastReceivedEvent >= this.lastEventNumber - this.events.length

  connect(connection: PacketConnection, lastReceivedEvent: number, welcome: ServiceFrame) {
    this.connection?.close()
    this.connection = connection
    this.send(welcome)
    this.removeEventsUpTo(lastReceivedEvent)
    for (const event of this.events) this.send(event)
  }

  /** Returns false if a newer connection has replaced this one. */
  disconnect(connection: PacketConnection): boolean {
    if (this.connection !== connection) return false
    this.connection = null
    return true
  }

  end(code: number, desc: string) {
    this.send({ refused: { code, desc } })
    this.connection?.close()
    this.connection = null
  }

  emit<On extends keyof ChatEvents, Name extends keyof ChatEvents[On]>(on: On, name: Name, ...values: Values<ChatEvents[On][Name]>) {
    const event = { event: ++this.lastEventNumber, on, name, values } as unknown as EventFrame
    this.events.push(event)
    if (this.events.length > maxEvents) this.events.splice(0, maxEvents / 10)
    this.send(event)
  }

  /** Executes a call only once, even if the app sends it again. */
  handleCall({ id, call, values, seen, settled }: CallFrame) {
    this.removeEventsUpTo(seen)
    for (const callId of this.responses.keys()) if (callId < settled) this.responses.delete(callId)
    const response = this.responses.get(id) ?? this.execute(call, values)
    this.responses.set(id, response)
    this.send({ id, ...response })
  }

  private execute(call: keyof ServiceCalls, values: unknown[]): ChatResponse<unknown> {
    try {
      if (!Object.hasOwn(this.calls, call)) throw new Error(`No such operation: ${call}`)
      const operation = this.calls[call] as (...values: unknown[]) => unknown
      return success(operation(...values.map((value) => value ?? undefined)))
    } catch (error) {
      if (error instanceof ChatError) return failure(error.code, error.desc)
      console.error(error)
      return failure(ChatCode.wrongValues, String(error))
    }
  }

  private removeEventsUpTo(lastReceivedEvent: number) {
    const firstEventNumber = this.events[0]?.event ?? 0
    if (lastReceivedEvent >= firstEventNumber) this.events.splice(0, lastReceivedEvent - firstEventNumber + 1)
  }

  private send(frame: ServiceFrame) {
    this.connection?.send(encodeFrame(frame))
  }
}
