import type { ChangeOptions } from '../../core/BaseController'
import { createTopRouteCheck } from '../../core/pages/navigator'
import { showLoadingDuring } from '../../core/pages/showLoadingDuring'
import { showErrorToast } from '../../core/pages/toast'
import { util } from '../../platform/util'
import { showSelectDialogNew } from './showSelectDialogNew'

/** Options for `submit`, from `replacing` or `deleting`: `submit(path, { params, ...note.replacing(oldText, newText) })`. */
type SubmitOptions = ChangeOptions & Required<Pick<ChangeOptions, 'confirm'>>

const textOrPlaceholder = (text: string) => text || '（空）'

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
    const isOnTop = createTopRouteCheck()
    const record = await showLoadingDuring(this.read())
    if (!record) this.showMissing(record)
    return (isOnTop() && record) || undefined
  }

  /** For saving `newText`. `oldText` is the text with which the user began to edit. */
  replacing(oldText: string, newText: string): SubmitOptions {
    const confirmReplacing = (currentText: string) =>
      showSelectDialogNew(`现在的内容：\n${textOrPlaceholder(currentText)}\n\n您的内容：\n${textOrPlaceholder(newText)}`, {
        title: '内容已被他人修改',
        sureText: '替换',
        isDangerous: true,
      })
    return {
      confirm: () => this.mayOverwrite([oldText, newText], confirmReplacing),
      hasHappened: async () => (await this.readText()) === newText,
      // A new request id each time. The back end ignores a repeated id, even if another user has replaced the text since.
      meaning: util.uuidV4(),
    }
  }

  /** For deleting the record that the text belongs to. `shownRecord` is that record as the user saw it when tapping. */
  deleting(shownRecord: Owner, question: string, options: Parameters<typeof showSelectDialogNew>[1]): SubmitOptions {
    const ask = (text: string) => showSelectDialogNew(text, { ...options, isDangerous: true })
    const confirmReplacing = (currentText: string) => ask(`${question}\n\n内容已被他人修改：\n${textOrPlaceholder(currentText)}`)
    return {
      // Accepts null, which means deleted, because an earlier request may have succeeded although its response was lost.
      confirm: async () => (await ask(question)) && this.mayOverwrite([this.textOf(shownRecord), null], confirmReplacing),
      hasHappened: async () => (await this.readText()) === null,
    }
  }

  private async readText() {
    const record = await this.read()
    return record && this.textOf(record)
  }

  private showMissing = (record: null | undefined) => showErrorToast(record === null ? this.goneText : '内容读取失败，请稍后重试')

  /** Whether the user knows the current text, or accepts its loss after seeing it. Asks again if the text changes meanwhile. */
  private async mayOverwrite(knownTexts: (string | null)[], confirmReplacing: (text: string) => Promise<boolean>): Promise<boolean> {
    const isOnTop = createTopRouteCheck()
    const currentText = await showLoadingDuring(this.readText())
    if (currentText !== undefined && knownTexts.includes(currentText)) return true
    if (currentText == null) return this.showMissing(currentText)
    if (!isOnTop()) return showErrorToast('内容已被他人修改，请重新操作')
    return (await confirmReplacing(currentText)) && this.mayOverwrite([...knownTexts, currentText], confirmReplacing)
  }
}
