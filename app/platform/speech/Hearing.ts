/** Gets the right to use the cloud's recognition for a while, or null. A phone that hears by itself never asks. */
export type Authorise = () => Promise<object | null>

export interface SpeechHandlers {
  /** The sentence as heard so far; a later text replaces it. */
  slice(sentence: number, text: string): void
  /** The sentence as it stays. */
  segment(sentence: number, text: string): void
  /** All that was said. */
  success(text: string): void
  notify?(info: string): void
  error(error: { code: number; message: string; detail: string }): void
  end(): void
}

/** One recognition under way. */
export interface Hearing {
  /** The last words and the end still follow. */
  stop(): void
  /** Nothing follows any more. */
  release(): void
}
