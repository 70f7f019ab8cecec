import { type ArchivedFile, zip } from '../../shared/zip'

/** Replaces path characters, and makes names unique: "合同.pdf", "合同(2).pdf". */
function distinctNames(names: string[]) {
  const taken = new Set<string>()
  return names.map((name) => {
    const safe = name.replace(/[\\/:*?"<>|]/g, '_').replace(/^\.+/, '') || '文件'
    const [, stem, ending] = /^(.+?)(\.\w+)?$/.exec(safe)!
    let distinct = safe
    for (let count = 2; taken.has(distinct); count++) distinct = `${stem}(${count})${ending ?? ''}`
    taken.add(distinct)
    return distinct
  })
}

/** Creates an uncompressed ZIP file. */
export function archive(files: ArchivedFile[]): Blob {
  const names = distinctNames(files.map(({ name }) => name))
  return zip(files.map(({ content }, index) => ({ name: names[index]!, content })))
}
