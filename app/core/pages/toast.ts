import { observable } from 'mobx'

interface Toast {
  id: number
  text: string
  seconds: number
  /** Reports missing input or a failure. */
  isComplaint: boolean
}

const fadeMs = 350
let nextId = 0

class Toasts {
  /** The first toast is visible, the others wait. */
  @observable accessor queue: Toast[] = []

  add(text: string, seconds: number, isComplaint: boolean) {
    if (!text || this.queue.some((toast) => toast.text === text)) return
    this.queue.push({ id: nextId++, text, seconds, isComplaint })
    if (this.queue.length === 1) this.showNext()
  }

  /** Removes all toasts about failures, or only the one with the text `written`, which the page itself now shows. */
  removeErrors(written?: string) {
    this.keep(({ isComplaint, text }) => !isComplaint || text !== (written ?? text))
  }

  /** Removes a toast that is no longer true. */
  remove(outdated: string) {
    this.keep(({ text }) => text !== outdated)
  }

  private keep(isWanted: (toast: Toast) => boolean) {
    const shown = this.queue[0]
    this.queue = this.queue.filter(isWanted)
    if (this.queue[0] !== shown) this.showNext()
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
export function showErrorToast(why: string): false {
  toasts.add(why, 2, true)
  return false
}
