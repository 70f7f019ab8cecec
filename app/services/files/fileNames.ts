const documentEndings = ['docx', 'doc', 'pdf', 'txt', 'rtf', 'pptx', 'ppt', 'xlsx', 'xlsm', 'xls', 'csv', 'epub', 'chm']
const knownEndings = [...documentEndings, 'mp3', 'mp4', 'zip', 'png', 'jpeg', 'jpg', 'rar', 'mov', 'xml', 'html', 'htm']

export const isDocument = (ending: string) => documentEndings.includes(ending)

/** The last segment of an address, without its query. */
const lastSegment = (url: string) => url.split(/[?#]/)[0]!.split('/').at(-1)!

/** The file type according to a URL, such as "pdf", or '' if there is none. */
export function extensionOf(url: string): string {
  const name = lastSegment(url).toLowerCase()
  const lastPart = name.includes('.') ? name.slice(name.lastIndexOf('.') + 1) : ''
  return knownEndings.includes(lastPart)
    ? lastPart
    : (knownEndings.find((ending) => name.includes(`.${ending}`)) ?? (lastPart.length < 5 ? lastPart : ''))
}

/** Turns untrusted text into a file name without folders. */
export function safeName(text: string | null | undefined): string {
  const name = (text ?? '').split(/[/\\]/).at(-1)!.trim()
  return /^\.*$/.test(name) ? '文件' : name
}

/** Adds the ending of the URL to a name that has none, such as "合同V1.2". The phone needs it to open the file. */
export function nameWithExtension(text: string | null | undefined, address: string): string {
  const name = safeName(text)
  const ending = extensionOf(address)
  return /\.\w*[a-z]\w*$/i.test(name) || !ending ? name : `${name}.${ending}`
}

/** Makes an untrusted path safe to join to a folder, so that it can't leave that folder. */
export function safePath(text: string): string {
  return text
    .split(/[/\\]/)
    .filter((name) => !/^\s*\.*\s*$/.test(name))
    .join('/')
}

/** The file name of a download: the original name up to the first "_" or ".", and the current time. */
export function timestampedFileName(text: string | null | undefined): string {
  const [name] = safeName(text).split(/[_.]/)
  return `${name || '文件'}_${Date.now()}`
}

/** The copies of "合同.pdf" are "合同(1).pdf", "合同(2).pdf" and so on; number 0 is the file itself. */
export function numberedFileName(name: string, number: number): string {
  if (number === 0) return name
  const [, stem, ending = ''] = /^(.*?)(\.[^.]*)?$/s.exec(name)!
  return `${stem}(${number})${ending}`
}

/** Makes names unique, for files in one folder: the second "合同.pdf" becomes "合同(1).pdf". */
export function makeNamesUnique(names: string[]): string[] {
  const takenNames = new Set<string>()
  return names.map((name) => {
    let number = 0
    while (takenNames.has(numberedFileName(name, number))) number++
    const distinctName = numberedFileName(name, number)
    takenNames.add(distinctName)
    return distinctName
  })
}
