import { app } from '../app'
import { openScreens } from './closeScreens'
import styles from './sheet.module.css'

/**
 * A sheet over everything else, for what the phone or another app would ask. A button in it closes it and gives its
 * value; the back key, Escape or a tap beside it give ''.
 */
export function openSheet(title: string, ...content: (Node | string)[]) {
  const dialog = document.createElement('dialog')
  dialog.className = styles.sheet!
  dialog.ariaLabel = title

  const heading = document.createElement('h2')
  heading.textContent = title
  const form = document.createElement('form')
  form.method = 'dialog'
  form.append(heading, ...content)
  dialog.append(form)

  const close = () => dialog.close('')
  openScreens.add(close)
  const closed = new Promise<string>((resolve) => {
    const forgetBack = app.onBack(() => {
      close()
      return true
    })
    dialog.addEventListener('close', () => {
      forgetBack()
      openScreens.delete(close)
      dialog.remove()
      resolve(dialog.returnValue)
    })
  })
  document.body.append(dialog)
  dialog.showModal()
  setTimeout(() => dialog.setAttribute('closedby', 'any')) // not by the very touch that has opened it
  return { closed, close }
}

export function sheetButton(label: string, value: string): HTMLButtonElement {
  const button = document.createElement('button')
  button.textContent = label
  button.value = value
  return button
}

export function sheetText(text: string): HTMLParagraphElement {
  const paragraph = document.createElement('p')
  paragraph.textContent = text
  return paragraph
}
