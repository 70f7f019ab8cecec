import { type ArchivedFile, zip } from '../../shared/zip'

/** One name without a folder, and none twice: "合同.pdf", "合同(2).pdf". */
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

/** A ZIP file that holds the files as they are. */
export function archive(files: ArchivedFile[]): Blob {
  const names = distinctNames(files.map(({ name }) => name))
  return zip(files.map(({ content }, index) => ({ name: names[index]!, content })))
}
