const documents = ['docx', 'doc', 'pdf', 'txt', 'rtf', 'pptx', 'ppt', 'xlsx', 'xlsm', 'xls', 'csv', 'epub', 'chm']
const known = [...documents, 'mp3', 'mp4', 'zip', 'png', 'jpeg', 'jpg', 'rar', 'mov', 'xml', 'html', 'htm']

export const isDocument = (ending: string) => documents.includes(ending)

/** The last segment of an address, without its query. */
const lastSegment = (url: string) => url.split(/[?#]/)[0]!.split('/').at(-1)!

/** What a file is, by its address: "pdf"; empty when the address does not tell. */
export function endingOf(url: string): string {
  const name = lastSegment(url).toLowerCase()
  const last = name.includes('.') ? name.slice(name.lastIndexOf('.') + 1) : ''
  return known.includes(last) ? last : (known.find((ending) => name.includes(`.${ending}`)) ?? (last.length < 5 ? last : ''))
}

/** One name without a folder, whatever the text from outside holds. */
export function safeName(text: string | null | undefined): string {
  const name = (text ?? '').split(/[/\\]/).at(-1)!.trim()
  return /^\.*$/.test(name) ? '文件' : name
}

/** A path from outside, kept inside the folder that it is joined to. */
export function safePath(text: string): string {
  return text
    .split(/[/\\]/)
    .filter((name) => !/^\s*\.*\s*$/.test(name))
    .join('/')
}

/** A name of its own for each download: what stands before the first "_" and the first ".", and the time. */
export function datedName(text: string | null | undefined): string {
  const [name] = safeName(text).split(/[_.]/)
  return `${name || '文件'}_${Date.now()}`
}

/** "合同.pdf", "合同(1).pdf", "合同(2).pdf" and so on. */
export function* copiesOf(name: string): Generator<string, never> {
  yield name
  const [, stem, ending = ''] = /^(.*?)(\.[^.]*)?$/s.exec(name)!
  for (let copy = 1; ; copy++) yield `${stem}(${copy})${ending}`
}

/** Files that are kept side by side: the second "合同.pdf" becomes "合同(1).pdf". */
export function distinctNames(names: string[]): string[] {
  const taken = new Set<string>()
  return names.map((name) => {
    const copies = copiesOf(name)
    let { value } = copies.next()
    while (taken.has(value)) value = copies.next().value
    taken.add(value)
    return value
  })
}
