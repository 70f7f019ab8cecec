import { observable } from 'mobx'
import { evidenceTypes } from '../../../records/evidence'

/** What a message holds: its text, or where its file and the still picture of a video lie. */
export interface MessageContent {
  content?: string | null
  snapshot?: string | null
}

interface MessageFacts {
  /** One of `evidenceTypes`. */
  evidenceType: number
  msgSender: string | null
  evidenceFileName: string
  /** In seconds. */
  msgSendTime: number | null
  msgId: string | null
}

/** A message on its way into the evidence library. Where its file lies may still have to be found out. */
export class EvidenceItem {
  @observable accessor isBeingFound = false
  @observable private accessor found: MessageContent = {}
  private finding: Promise<void> = Promise.resolve()

  constructor(
    readonly facts: MessageFacts,
    /** What it holds, or a way to find that out. */
    private readonly holds: MessageContent | (() => Promise<MessageContent>),
  ) {
    if (typeof holds === 'function') this.find()
    else this.found = holds
  }

  get content() {
    return this.found.content ?? ''
  }

  /** What tells it from others of its name. */
  get picture() {
    return this.facts.evidenceType === evidenceTypes.image ? this.content : this.found.snapshot
  }

  get canBeFound() {
    return typeof this.holds === 'function'
  }

  /** Once it is known whether it can be saved. */
  settled = () => this.finding

  find = () => {
    const { holds } = this
    if (typeof holds !== 'function' || this.isBeingFound) return
    this.isBeingFound = true
    this.finding = holds().then((found) => {
      this.found = found
      this.isBeingFound = false
    })
  }

  /** As the back end takes it. */
  get record() {
    const { evidenceType, msgSender, evidenceFileName, msgSendTime, msgId } = this.facts
    return {
      evidenceType,
      msgSender,
      evidenceContent: this.content,
      evidenceFileName,
      msgSendTime,
      msgId,
      evidenceSnapshot: this.found.snapshot ?? '',
    }
  }
}
