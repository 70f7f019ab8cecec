import { observable } from 'mobx'

interface Toast {
  id: number
  text: string
  seconds: number
}

const fadeMs = 350
let nextId = 0

class Toasts {
  /** The first one shows, the others wait for it to go. */
  @observable accessor queue: Toast[] = []

  add(text: string, seconds: number) {
    if (!text || this.queue.some((toast) => toast.text === text)) return
    this.queue.push({ id: nextId++, text, seconds })
    if (this.queue.length === 1) this.showNext()
  }

  private showNext() {
    const [toast] = this.queue
    if (!toast) return
    setTimeout(
      () => {
        if (this.queue[0] !== toast) return // the queue has been emptied
        this.queue.shift()
        this.showNext()
      },
      toast.seconds * 1000 + fadeMs,
    )
  }
}
export const toasts = new Toasts()

/** A short text over everything. One shows at a time, and the same text never waits for itself. */
export function showTextToast(text: string | null | undefined, seconds = 2) {
  toasts.add(text ?? '', seconds)
}

/** Tells the user why nothing is done: `if (!name) return refuse('请输入名称')`. */
export function refuse(why: string): false {
  showTextToast(why)
  return false
}
