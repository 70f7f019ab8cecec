/** "data: " begins a text only at the start of a line or directly after another text. Anywhere else, it is part of a text. */
const textStart = /(?<=^|\n|(?<!\\)")data: /
const eventEnd = /\r?\n\r?\n/

/**
 * Returns the texts of an event, up to the first part that is no text. Named events are skipped, because they only repeat
 * earlier texts.
 */
function textsOf(event: string): string[] {
  if (event.includes('event:message')) return []
  const texts: string[] = []
  for (const part of event.split(textStart).filter(Boolean)) {
    try {
      const text: unknown = JSON.parse(part)
      if (typeof text !== 'string') break
      texts.push(text)
    } catch {
      break
    }
  }
  return texts
}

/** Reads a streamed response. A chunk may end anywhere, even within a character. */
export class TextStreamReader {
  private readonly decoder = new TextDecoder()
  /** The last event, if it is incomplete, and the number of its texts that were already returned. */
  private unfinishedEvent = ''
  private returnedCount = 0

  /** Returns the texts that these bytes complete. */
  read(bytes: Uint8Array): string {
    this.unfinishedEvent += this.decoder.decode(bytes, { stream: true })
    const events = this.unfinishedEvent.split(eventEnd)
    this.unfinishedEvent = events.at(-1)!
    const texts = events.flatMap((event, index) => {
      const eventTexts = textsOf(event)
      const newTexts = eventTexts.slice(this.returnedCount)
      this.returnedCount = index === events.length - 1 ? Math.max(this.returnedCount, eventTexts.length) : 0
      return newTexts
    })
    return texts.join('')
  }
}
