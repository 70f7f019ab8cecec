/**
 * What the service worker has for the page lies here until a page takes it, since none may be open when it comes.
 * The bell tells open pages the name of the box, and carries their answers.
 */
export const bell = new BroadcastChannel('mailbox')

/** What nobody has taken by then, a tap on a notification say, would only surprise. */
const lifetimeMs = 10 * 60_000

export async function leave(box: string, letter: Response) {
  const letters = await caches.open('mailbox')
  await letters.put(`/mailbox/${box}/${Date.now()}/${Math.random()}`, letter)
  bell.postMessage(box)
}

/** Empties a box. A letter goes to one page only, however many ask. */
export async function take(box: string): Promise<Response[]> {
  if (!('caches' in globalThis)) return [] // without a secure origin there is no service worker either
  const letters = await caches.open('mailbox')
  const taken: Response[] = []
  for (const request of await letters.keys()) {
    const [, , itsBox, time] = new URL(request.url).pathname.split('/')
    if (itsBox !== box) continue
    const letter = await letters.match(request)
    const isMine = await letters.delete(request)
    if (letter && isMine && Date.now() - Number(time) < lifetimeMs) taken.push(letter)
  }
  return taken
}
