import { observable } from 'mobx'
import { BaseController } from '../../core/BaseController'
import { pushNamed } from '../../core/pages/navigator'
import { showTextToast } from '../../core/pages/toast'
import { isWebAddress } from '../../platform/links'
import { AiToolsEntity, type AiToolsToolBoxList } from '../../records/aiTools'
import { list } from '../../records/mapping'

export class AiToolsController extends BaseController {
  readonly categories = this.remoteValue(list(AiToolsEntity), '/publicApi/toolboxApp/getToolbox', { method: 'get' })
  /** The index of the chosen category. */
  @observable accessor selected = 0

  openTool = ({ linkUrl }: AiToolsToolBoxList) => {
    if (!isWebAddress(linkUrl)) return showTextToast(`跳转链接错误:(${linkUrl})`)
    void pushNamed('/webView', { args: { url: linkUrl, title: 'Quillory', thirdLink: true } })
  }
}
