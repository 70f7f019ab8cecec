import { observable } from 'mobx'

interface Toast {
  id: number
  text: string
  seconds: number
  /** Something was missing or has failed. */
  isComplaint: boolean
}

const fadeMs = 350
let nextId = 0

class Toasts {
  /** The first one shows, the others wait for it to go. */
  @observable accessor queue: Toast[] = []

  add(text: string, seconds: number, isComplaint: boolean) {
    if (!text || this.queue.some((toast) => toast.text === text)) return
    this.queue.push({ id: nextId++, text, seconds, isComplaint })
    if (this.queue.length === 1) this.showNext()
  }

  /** What was complained about is settled, or this text stands in a place of its own: it need not be said any more. */
  withdrawComplaints(written?: string) {
    const shown = this.queue[0]
    this.queue = this.queue.filter(({ isComplaint, text }) => !isComplaint || text !== (written ?? text))
    if (this.queue[0] !== shown) this.showNext()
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
  toasts.add(text ?? '', seconds, false)
}

/** Tells the user why nothing is done: `if (!name) return refuse('请输入名称')`. */
export function refuse(why: string): false {
  toasts.add(why, 2, true)
  return false
}
