import { openSheet, sheetButton, sheetText } from '../screens/openSheet'
import { validateFile } from './validateFile'

export interface FileChooserOptions {
  /** What to choose, as a word for the user: "图片". */
  what: string
  accept: string
  multiple?: boolean
  /** Opens the rear camera instead of the file chooser. */
  capture?: boolean
}

/**
 * Opens the phone's file chooser. Resolves to an empty list if nothing is chosen. Browsers open the chooser only shortly after a
 * touch, so the user may be asked for another touch, for example after a permission dialog. With `accept`, broken files are
 * removed, and the user is told.
 */
export async function chooseFiles({ what, accept, multiple = false, capture = false }: FileChooserOptions): Promise<File[]> {
  if (!navigator.userActivation.isActive) {
    const title = capture ? '相机已准备好' : `选择${what}`
    const choice = await openSheet(title, sheetButton(capture ? '打开相机' : '打开', 'open'), sheetButton('取消', '')).closed
    if (choice !== 'open') return []
  }
  const chosen = await new Promise<File[]>((resolve) => {
    const input = document.createElement('input')
    input.type = 'file'
    input.accept = accept
    input.multiple = multiple
    if (capture) input.setAttribute('capture', 'environment')
    input.onchange = () => resolve([...(input.files ?? [])])
    input.oncancel = () => resolve([])
    input.click()
  })
  if (!accept) return chosen
  const faults: (string | undefined)[] = []
  for (const file of chosen) faults.push(await validateFile(file))
  const filesWithFault = (fault: string | undefined) => chosen.filter((_, index) => faults[index] === fault)
  for (const fault of new Set(faults)) if (fault) await showSkippedFiles(fault, filesWithFault(fault))
  return filesWithFault(undefined)
}

export async function showSkippedFiles(reason: string, skippedFiles: File[]) {
  if (skippedFiles.length === 0) return
  const names = sheetText(`${skippedFiles.map(({ name }) => name).join('、')} 未添加`)
  await openSheet(reason, names, sheetButton('知道了', 'ok')).closed
}
