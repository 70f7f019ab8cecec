import { observable } from 'mobx'
import { evidenceTypes } from '../../../records/evidence'

/** A message's text, or the URLs of its file and of a video's preview picture. */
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

/** A message to be saved as evidence. The URL of its file may have to be requested first. */
export class EvidenceItem {
  @observable accessor isLoading = false
  @observable private accessor loadedContent: MessageContent = {}
  private latestLoad: Promise<void> = Promise.resolve()

  constructor(
    readonly facts: MessageFacts,
    /** The content, or a function that requests it. */
    private readonly source: MessageContent | (() => Promise<MessageContent>),
  ) {
    if (typeof source === 'function') this.load()
    else this.loadedContent = source
  }

  get content() {
    return this.loadedContent.content ?? ''
  }

  /** A preview that tells apart items with the same name. */
  get picture() {
    return this.facts.evidenceType === evidenceTypes.image ? this.content : this.loadedContent.snapshot
  }

  get canRetry() {
    return typeof this.source === 'function'
  }

  /** Resolves once the request for the content has ended. */
  whenLoaded = () => this.latestLoad

  load = () => {
    const { source } = this
    if (typeof source !== 'function' || this.isLoading) return
    this.isLoading = true
    this.latestLoad = source().then((loadedContent) => {
      this.loadedContent = loadedContent
      this.isLoading = false
    })
  }

  /** The item as the back end expects it. */
  get record() {
    const { evidenceType, msgSender, evidenceFileName, msgSendTime, msgId } = this.facts
    return {
      evidenceType,
      msgSender,
      evidenceContent: this.content,
      evidenceFileName,
      msgSendTime,
      msgId,
      evidenceSnapshot: this.loadedContent.snapshot ?? '',
    }
  }
}
