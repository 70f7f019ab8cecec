import type { ChangeOptions } from '../../core/BaseController'
import { watchPlace } from '../../core/pages/navigator'
import { refuse } from '../../core/pages/toast'
import { waitFor } from '../../core/pages/waitFor'
import { util } from '../../platform/util'
import { showSelectDialogNew } from './showSelectDialogNew'

/** What goes along with a change: `submit(path, { params, ...note.replacing(before, written) })`. */
type Checks = ChangeOptions & Required<Pick<ChangeOptions, 'asks'>>

const orNothing = (text: string) => text || '（空）'

/**
 * A text that several people write. It is read again before it is saved or deleted: what somebody else has written meanwhile is
 * shown to the user, and replaced only if they agree.
 */
export class SharedText<Owner extends object> {
  constructor(
    /** What the text belongs to, as the back end has it now: null where it is gone, undefined where that can't be said. */
    private readonly read: () => Promise<Owner | null | undefined>,
    private readonly textOf: (owner: Owner) => string,
    private readonly goneText = '该内容已被删除',
  ) {}

  /** For who begins to write. Undefined where they have gone elsewhere meanwhile, or where it can't be had, which they are told. */
  async open(): Promise<Owner | undefined> {
    const isHere = watchPlace()
    const now = await waitFor(this.read())
    if (!now) this.tellMissing(now)
    return (isHere() && now) || undefined
  }

  /** `before` is what the user began with. */
  replacing(before: string, written: string): Checks {
    const asks = (present: string) =>
      showSelectDialogNew(`现在的内容：\n${orNothing(present)}\n\n您的内容：\n${orNothing(written)}`, {
        title: '内容已被他人修改',
        sureText: '替换',
        isDangerous: true,
      })
    return {
      asks: () => this.mayGo([before, written], asks),
      hasHappened: async () => (await this.present()) === written,
      meaning: util.uuidV4(), // the same words may have been saved and replaced again since
    }
  }

  /** For what the text belongs to. `seen` is how the user sees it as they tap. */
  deleting(seen: Owner, question: string, options: Parameters<typeof showSelectDialogNew>[1]): Checks {
    const ask = (text: string) => showSelectDialogNew(text, { ...options, isDangerous: true })
    const asks = (present: string) => ask(`${question}\n\n内容已被他人修改：\n${orNothing(present)}`)
    return {
      // Null, as an earlier try may have deleted it, and its answer got lost: the back end knows.
      asks: async () => (await ask(question)) && this.mayGo([this.textOf(seen), null], asks),
      hasHappened: async () => (await this.present()) === null,
    }
  }

  private async present() {
    const now = await this.read()
    return now && this.textOf(now)
  }

  private tellMissing = (missing: null | undefined) => refuse(missing === null ? this.goneText : '内容读取失败，请稍后重试')

  /** Whether the user knows the present text, or is shown it and agrees. Asks again where others have written on meanwhile. */
  private async mayGo(known: (string | null)[], asks: (present: string) => Promise<boolean>): Promise<boolean> {
    const isHere = watchPlace()
    const present = await waitFor(this.present())
    if (present !== undefined && known.includes(present)) return true
    if (present == null) return this.tellMissing(present)
    if (!isHere()) return refuse('内容已被他人修改，请重新操作')
    return (await asks(present)) && this.mayGo([...known, present], asks)
  }
}
