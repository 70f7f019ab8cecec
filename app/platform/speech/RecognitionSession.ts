/** Requests temporary access to cloud speech recognition; null if refused. Not called if the browser recognises speech itself. */
export type Authorise = () => Promise<object | null>

export interface SpeechHandlers {
  /** The text of a sentence so far. Later calls replace it. */
  slice(sentence: number, text: string): void
  /** The final text of a sentence. */
  segment(sentence: number, text: string): void
  /** The whole text. */
  success(text: string): void
  notify?(info: string): void
  error(error: { code: number; message: string; detail: string }): void
  end(): void
}

export interface RecognitionSession {
  /** Stops listening. The last results and `end` still follow. */
  stop(): void
  /** Cancels the recognition. No handler is called afterwards. */
  release(): void
}
