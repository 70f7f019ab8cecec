import { observable } from 'mobx'

interface Toast {
  id: number
  text: string
  seconds: number
  /** Whether the toast reports missing input or a failure. */
  isError: boolean
}

const fadeMs = 350
let nextId = 0

class Toasts {
  /** The first toast is visible, the others wait. */
  @observable accessor queue: Toast[] = []

  add(text: string, seconds: number, isError: boolean) {
    if (!text || this.queue.some((toast) => toast.text === text)) return
    this.queue.push({ id: nextId++, text, seconds, isError })
    if (this.queue.length === 1) this.showNext()
  }

  /** Removes all toasts about failures, or only the one with the text `shownText`, which the page itself now shows. */
  removeErrors(shownText?: string) {
    this.filterQueue(({ isError, text }) => !isError || text !== (shownText ?? text))
  }

  /** Removes a toast that is no longer true. */
  remove(outdatedText: string) {
    this.filterQueue(({ text }) => text !== outdatedText)
  }

  private filterQueue(isWanted: (toast: Toast) => boolean) {
    const shownToast = this.queue[0]
    this.queue = this.queue.filter(isWanted)
    if (this.queue[0] !== shownToast) this.showNext()
  }

  private showNext() {
    const [toast] = this.queue
    if (!toast) return
    setTimeout(
      () => {
        if (this.queue[0] !== toast) return // the toast was removed meanwhile
        this.queue.shift()
        this.showNext()
      },
      toast.seconds * 1000 + fadeMs,
    )
  }
}
export const toasts = new Toasts()

/** Shows a short text above everything. Toasts appear one after the other, and the same text is not queued twice. */
export function showTextToast(text: string | null | undefined, seconds = 2) {
  toasts.add(text ?? '', seconds, false)
}

/** Shows why an action is not possible: `if (!name) return showErrorToast('请输入名称')`. */
export function showErrorToast(message: string): false {
  toasts.add(message, 2, true)
  return false
}
