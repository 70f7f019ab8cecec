/** In this order: a name may hold several of them. */
const endings = ['.mp3', '.mp4', '.jpg', '.png', '.jpeg', '.ppt', '.doc', '.zip', '.rar', '.pdf']

/** By which ending a file's icon is chosen, wherever that stands in its name; empty for a kind that the library does not know. */
export function kindOf(name: string): string {
  const lowerCase = name.toLowerCase()
  return endings.find((ending) => lowerCase.includes(ending)) ?? ''
}
