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
 * A text that several people write. It is read again before anybody saves or deletes it: what somebody else has written since is
 * shown, and goes only if the user says so. Where the answer to that gets lost, it is read once more.
 */
export class SharedText<Owner extends object> {
  constructor(
    /** What the text belongs to, as the back end has it now: null where it is gone, undefined where that can't be said. */
    private readonly read: () => Promise<Owner | null | undefined>,
    private readonly textOf: (owner: Owner) => string,
    private readonly goneText = '该内容已被删除',
  ) {}

  /** For who begins to write, unless they have gone on meanwhile. Where there is nothing, the user is told why. */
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
      asks: () => this.isKnown([before, written], asks),
      hasHappened: async () => (await this.present()) === written,
      meaning: util.uuidV4(), // the same words may have been saved and replaced again since
    }
  }

  /** For what it belongs to, which the user has `seen` like this. */
  deleting(seen: Owner, ...[question, options]: Parameters<typeof showSelectDialogNew>): Checks {
    const ask = (text: string) => showSelectDialogNew(text, { ...options, isDangerous: true })
    const asks = (present: string) => ask(`${question}\n\n内容已被他人修改：\n${orNothing(present)}`)
    return {
      // An earlier try may have deleted it, and its answer be lost: the back end knows.
      asks: async () => (await ask(question)) && this.isKnown([this.textOf(seen), null], asks),
      hasHappened: async () => (await this.present()) === null,
    }
  }

  private async present() {
    const now = await this.read()
    return now && this.textOf(now)
  }

  private tellMissing = (missing: null | undefined) => refuse(missing === null ? this.goneText : '内容读取失败，请稍后重试')

  /** Others may write on while a question stands. */
  private async isKnown(known: (string | null)[], asks: (present: string) => Promise<boolean>): Promise<boolean> {
    const present = await waitFor(this.present())
    if (present !== undefined && known.includes(present)) return true
    if (present == null) return this.tellMissing(present)
    return (await asks(present)) && this.isKnown([...known, present], asks)
  }
}
