/** A "data: " begins a piece at the start of a line, or right behind the text before it; in a text it is part of that. */
const pieceStart = /(?<=^|\n|(?<!\\)")data: /
const eventEnd = /\r?\n\r?\n/

/** The texts of an event, up to the first thing in it that is none. A named event repeats what has been said. */
function textsOf(event: string): string[] {
  if (event.includes('event:message')) return []
  const texts: string[] = []
  for (const piece of event.split(pieceStart).filter(Boolean)) {
    try {
      const text: unknown = JSON.parse(piece)
      if (typeof text !== 'string') break
      texts.push(text)
    } catch {
      break
    }
  }
  return texts
}

/** Reads an answer that is told while it is written. The line may cut it anywhere, also within a character. */
export class AnswerReader {
  private readonly decoder = new TextDecoder()
  /** An event that has not ended yet, and how many of its texts were given already. */
  private open = ''
  private given = 0

  /** What these bytes complete. */
  read(bytes: Uint8Array): string {
    this.open += this.decoder.decode(bytes, { stream: true })
    const events = this.open.split(eventEnd)
    this.open = events.at(-1)!
    const texts = events.flatMap((event, index) => {
      const all = textsOf(event)
      const fresh = all.slice(this.given)
      this.given = index === events.length - 1 ? Math.max(this.given, all.length) : 0
      return fresh
    })
    return texts.join('')
  }
}
