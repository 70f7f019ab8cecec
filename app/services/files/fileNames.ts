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

/** A name without an ending, such as "合同V1.2", gets that of the address, by which the phone knows how to open it. */
export function fullName(text: string | null | undefined, address: string): string {
  const name = safeName(text)
  const ending = endingOf(address)
  return /\.\w*[a-z]\w*$/i.test(name) || !ending ? name : `${name}.${ending}`
}

/** A path from outside, kept inside the folder that it is joined to. */
export function safePath(text: string): string {
  return text
    .split(/[/\\]/)
    .filter((name) => !/^\s*\.*\s*$/.test(name))
    .join('/')
}

/** What each download is kept under: what stands before the first "_" and the first ".", and the time. */
export function datedName(text: string | null | undefined): string {
  const [name] = safeName(text).split(/[_.]/)
  return `${name || '文件'}_${Date.now()}`
}

/** The copies of "合同.pdf" are "合同(1).pdf", "合同(2).pdf" and so on; number 0 is the file itself. */
export function copyName(name: string, number: number): string {
  if (number === 0) return name
  const [, stem, ending = ''] = /^(.*?)(\.[^.]*)?$/s.exec(name)!
  return `${stem}(${number})${ending}`
}

/** Files that are kept side by side: the second "合同.pdf" becomes "合同(1).pdf". */
export function distinctNames(names: string[]): string[] {
  const taken = new Set<string>()
  return names.map((name) => {
    let number = 0
    while (taken.has(copyName(name, number))) number++
    const distinct = copyName(name, number)
    taken.add(distinct)
    return distinct
  })
}
