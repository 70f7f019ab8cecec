import type { BaseController } from '../../../core/BaseController'
import { pushNamed } from '../../../core/pages/navigator'
import { FigureListEntity } from '../../../records/digitalHuman'

/** The user's digital humans, to choose one for a video. */
export class AvailableDigitalHumans {
  readonly list

  constructor(private readonly controller: BaseController<any>) {
    this.list = controller.pagesOf(FigureListEntity, '/appapi/figure/list', {
      getParams: () => ({ isPublicModel: 0, platformServiceId: null }),
    })
  }

  /** Opens the pages to clone a digital human. Resolves to true if there is a new one, and no other page covers the form. */
  add = async (): Promise<boolean> => {
    const isAdded = await pushNamed<boolean>('/selectService', { args: '1' })
    if (!isAdded || this.controller.isClosed) return false
    void this.list.reload()
    return !this.controller.isCovered
  }
}
