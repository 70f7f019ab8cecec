import type { ChangeOptions } from '../../core/BaseController'
import { createTopRouteCheck } from '../../core/pages/navigator'
import { showLoadingDuring } from '../../core/pages/showLoadingDuring'
import { showErrorToast } from '../../core/pages/toast'
import { util } from '../../platform/util'
import { showSelectDialogNew } from './showSelectDialogNew'

/** Options of a `SharedText` for `submit`: `submit(path, { params, ...note.replacing(before, written) })`. */
type SubmitOptions = ChangeOptions & Required<Pick<ChangeOptions, 'confirm'>>

const orNothing = (text: string) => text || '（空）'

/**
 * A text that several users edit. It is read again before it is saved or deleted. If another user has changed it meanwhile, this
 * user sees the change and has to agree before it is overwritten.
 */
export class SharedText<Owner extends object> {
  constructor(
    /** Loads the record that the text belongs to. Resolves to null if it was deleted, and to undefined if loading failed. */
    private readonly read: () => Promise<Owner | null | undefined>,
    private readonly textOf: (owner: Owner) => string,
    private readonly goneText = '该内容已被删除',
  ) {}

  /** Loads the record for editing. Resolves to undefined if the user has left meanwhile, or after a failure, which is shown. */
  async open(): Promise<Owner | undefined> {
    const isHere = createTopRouteCheck()
    const current = await showLoadingDuring(this.read())
    if (!current) this.showMissing(current)
    return (isHere() && current) || undefined
  }

  /** `before` is the text with which the user began to edit. */
  replacing(before: string, written: string): SubmitOptions {
    const asks = (present: string) =>
      showSelectDialogNew(`现在的内容：\n${orNothing(present)}\n\n您的内容：\n${orNothing(written)}`, {
        title: '内容已被他人修改',
        sureText: '替换',
        isDangerous: true,
      })
    return {
      confirm: () => this.mayOverwrite([before, written], asks),
      hasHappened: async () => (await this.present()) === written,
      meaning: util.uuidV4(), // a new request id each time, because the same text may have been saved before and replaced since
    }
  }

  /** For deleting the record that the text belongs to. `seen` is that record as the user saw it when tapping. */
  deleting(seen: Owner, question: string, options: Parameters<typeof showSelectDialogNew>[1]): SubmitOptions {
    const ask = (text: string) => showSelectDialogNew(text, { ...options, isDangerous: true })
    const asks = (present: string) => ask(`${question}\n\n内容已被他人修改：\n${orNothing(present)}`)
    return {
      // Null is accepted: an earlier request may have deleted the record although its response was lost. The back end decides.
      confirm: async () => (await ask(question)) && this.mayOverwrite([this.textOf(seen), null], asks),
      hasHappened: async () => (await this.present()) === null,
    }
  }

  private async present() {
    const current = await this.read()
    return current && this.textOf(current)
  }

  private showMissing = (missing: null | undefined) => showErrorToast(missing === null ? this.goneText : '内容读取失败，请稍后重试')

  /** Whether the user knows the current text, or agrees after seeing it. Asks again if the text has changed meanwhile. */
  private async mayOverwrite(known: (string | null)[], asks: (present: string) => Promise<boolean>): Promise<boolean> {
    const isHere = createTopRouteCheck()
    const present = await showLoadingDuring(this.present())
    if (present !== undefined && known.includes(present)) return true
    if (present == null) return this.showMissing(present)
    if (!isHere()) return showErrorToast('内容已被他人修改，请重新操作')
    return (await asks(present)) && this.mayOverwrite([...known, present], asks)
  }
}
