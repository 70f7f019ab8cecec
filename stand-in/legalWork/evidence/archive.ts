import { type ArchivedFile, zip } from '../../shared/zip'

/** Replaces characters that file names can't contain, and makes names unique: "合同.pdf", "合同(2).pdf". */
function makeNamesUnique(names: string[]) {
  const usedNames = new Set<string>()
  return names.map((name) => {
    const safeName = name.replace(/[\\/:*?"<>|]/g, '_').replace(/^\.+/, '') || '文件'
    const [, stem, ending] = /^(.+?)(\.\w+)?$/.exec(safeName)!
    let distinctName = safeName
    for (let count = 2; usedNames.has(distinctName); count++) distinctName = `${stem}(${count})${ending ?? ''}`
    usedNames.add(distinctName)
    return distinctName
  })
}

/** Creates an uncompressed ZIP file. */
export function archive(files: ArchivedFile[]): Blob {
  const names = makeNamesUnique(files.map(({ name }) => name))
  return zip(files.map(({ content }, index) => ({ name: names[index]!, content })))
}
