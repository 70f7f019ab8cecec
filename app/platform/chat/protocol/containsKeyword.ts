import type { Content } from './message'

export function containsKeyword({ textElem, fileElem, mergerElem }: Content, keywords: string[]): boolean {
  const texts = [textElem?.text, fileElem?.fileName, mergerElem?.title].flatMap((text) => text?.toLowerCase() ?? [])
  return keywords.some((word) => word && texts.some((text) => text.includes(word.toLowerCase())))
}
