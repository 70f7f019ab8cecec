import { app } from '../app'
import { shownScreens } from './closeScreens'
import styles from './sheet.module.css'

/**
 * Shows a sheet above everything else, in place of a dialog of the phone or another app. `closed` resolves to the value of the
 * button that was tapped, or to '' after the back key, Escape or a tap beside the sheet.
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
  shownScreens.add(close)
  const closed = new Promise<string>((resolve) => {
    const removeBackHandler = app.onBack(() => {
      close()
      return true
    })
    dialog.addEventListener('close', () => {
      removeBackHandler()
      shownScreens.delete(close)
      dialog.remove()
      resolve(dialog.returnValue)
    })
  })
  document.body.append(dialog)
  dialog.showModal()
  setTimeout(() => dialog.setAttribute('closedby', 'any')) // later, so that the touch that opened the sheet doesn't close it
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
