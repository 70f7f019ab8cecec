import { BaseController } from '../../../core/BaseController'
import { pushNamed } from '../../../core/pages/navigator'
import { showErrorToast } from '../../../core/pages/toast'
import { list } from '../../../records/mapping'
import { EnlistLawyerListEntity } from '../../../records/marketOrders'
import { awaitedPayments } from '../../../services/payments/AwaitedPayments'
import { LawMarketOrderPush } from '../../../services/push/GeTuiTools'
import { showSelectDialogNew } from '../../../ui/dialogs/showSelectDialogNew'

/** The lawyers who offer to take an order. The page is opened with the order's id. */
export class EnlistLawyerListController extends BaseController<number | bigint | null> {
  readonly applicants = this.allOf(list(EnlistLawyerListEntity), `/appapi/lawMarketOrderRecruited/getList/${this.args}`, { method: 'get' })

  override onInit() {
    this.addCleanup(LawMarketOrderPush.on(({ orderId }) => orderId === String(this.args) && void this.applicants.refreshInPlace()))
  }

  openApplicant = async ({ id }: EnlistLawyerListEntity) => {
    await pushNamed('/enlistLawyer', { args: id })
    if (!this.isClosed) await this.applicants.refreshInPlace()
  }

  /**
   * Rejects an applicant, or all of them if there is no argument. An applicant without an id can't be rejected, because the
   * back end rejects all of them if the id is null.
   */
  reject = async (applicant?: EnlistLawyerListEntity) => {
    if (applicant?.id === null) return showErrorToast('应征信息有误，无法更换')
    if (!awaitedPayments.canPayOrChange('market', String(this.args))) return
    const getQuestion = () => {
      const names = (applicant ? [applicant] : this.applicants.rows).map(({ nickname }) => nickname).join('、')
      return `确定更换${applicant ? '' : '全部'}律师：${names}`
    }
    const confirm = async (): Promise<boolean> => {
      const shownQuestion = getQuestion()
      // Asks again if another lawyer has applied meanwhile.
      return (await showSelectDialogNew(shownQuestion, { isDangerous: true })) && (shownQuestion === getQuestion() || confirm())
    }
    const params = { id: applicant?.id ?? null, lawMarketOrderId: this.args }
    const hasHappened = async () => {
      await this.applicants.refreshInPlace()
      return !this.applicants.rows.some(({ id }) => !applicant || id === applicant.id)
    }
    if (await this.submit('/appapi/lawMarketOrderRecruited/eliminateLaw', { confirm, params, hasHappened }))
      await this.applicants.refreshInPlace()
  }
}
