import { StorageManager } from '../../../core/account/StorageManager'
import { BaseController, withoutIndicator } from '../../../core/BaseController'
import { createTopRouteCheck, pushNamed } from '../../../core/pages/navigator'
import { FigureListEntity, type FigureListRecords, HumanArticleDetailEntity, HumanModelEntity } from '../../../records/digitalHuman'
import { HumanUserInfoEntity } from '../../../records/digitalHumanAccount'
import { list } from '../../../records/mapping'
import { showSelectDialogNew } from '../../../ui/dialogs/showSelectDialogNew'
import { showAgreement } from './showAgreement'

export class DigitalHumanHomeController extends BaseController {
  readonly assistants = this.allOf(list(HumanModelEntity), '/publicApi/humanHome/list')
  private readonly article = this.remoteValue(
    HumanArticleDetailEntity,
    '/publicApi/article/getDetailsByCode//human_use_protocol',
    withoutIndicator,
  )

  /** Opens the form for a new video with the user's first digital human. The first time, the user has to accept the terms of use. */
  createVideo = async () => {
    const isOnTop = createTopRouteCheck()
    const params = { pageNum: 1, pageSize: 10, isPublicModel: 0, platformServiceId: null }
    const { succeeded, result } = await this.readByPost(FigureListEntity, '/appapi/figure/list', { params, ...withoutIndicator })
    if (!succeeded || !isOnTop()) return
    const figure = result?.records?.[0] ?? null
    if (StorageManager.humanVideoDialog) return openVideoForm(figure)
    const article = await this.article.get()
    if (this.article.status === 'failed' || !isOnTop() || !(await showAgreement(article))) return
    StorageManager.humanVideoDialog = true
    openVideoForm(figure)
  }

  openAssistant = async ({ id, isVip }: HumanModelEntity) => {
    if (isVip === 1 && !(await this.isMember())) return
    void pushNamed('/titleGenerate', { args: id })
  }

  /** Resolves to whether the user is a member. Offers a membership to all others. */
  private async isMember(): Promise<boolean> {
    const isOnTop = createTopRouteCheck()
    const { result } = await this.readByPost(HumanUserInfoEntity, '/appapi/humanUser/getInfo', withoutIndicator)
    if (!result || !isOnTop()) return false
    if (result.isVip) return true
    const wantsMembership = await showSelectDialogNew('您还不是会员，无法使用该功能，是否立即开通会员', { sureText: '立即开通' })
    if (wantsMembership) void pushNamed('/digitalHumanVip')
    return false
  }
}

const openVideoForm = (figure: FigureListRecords | null) => void pushNamed('/createDigitalHuman', { args: { figure, isSuggestion: true } })
