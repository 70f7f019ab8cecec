import { openSheet, sheetButton } from '../screens/openSheet'

export interface Choice {
  /** What is chosen, as the user reads it: "图片". */
  what: string
  accept: string
  several?: boolean
  /** Takes a picture with the rear camera instead. */
  capture?: boolean
}

/**
 * The phone's own chooser; nothing chosen gives an empty list. Browsers open it only for a fresh touch: when a question
 * about permissions has come between, the user is asked for another.
 */
export async function chooseFiles({ what, accept, several = false, capture = false }: Choice): Promise<File[]> {
  if (!navigator.userActivation.isActive) {
    const title = capture ? '相机已准备好' : `选择${what}`
    const answer = await openSheet(title, sheetButton(capture ? '打开相机' : '打开', 'open'), sheetButton('取消', '')).closed
    if (answer !== 'open') return []
  }
  return new Promise((resolve) => {
    const input = document.createElement('input')
    input.type = 'file'
    input.accept = accept
    input.multiple = several
    if (capture) input.setAttribute('capture', 'environment')
    input.onchange = () => resolve([...(input.files ?? [])])
    input.oncancel = () => resolve([])
    input.click()
  })
}
