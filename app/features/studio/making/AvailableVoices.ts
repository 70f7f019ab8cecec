import { observable } from 'mobx'
import type { BaseController } from '../../../core/BaseController'
import { pushNamed } from '../../../core/pages/navigator'
import { VoiceListEntity } from '../../../records/digitalHuman'
import type { Playback } from '../sound/Playback'

/** The voices to choose from. */
export class AvailableVoices {
  /** 0 for the user's own voices, 1 for public ones. */
  @observable accessor source = 0
  private readonly lists

  constructor(
    private readonly controller: BaseController<any>,
    readonly playback: Playback,
  ) {
    this.lists = [0, 1].map((isPublicModel) =>
      controller.pagesOf(VoiceListEntity, '/appapi/voice/list', { size: 100, getParams: () => ({ isPublicModel }) }),
    )
  }

  get list() {
    return this.lists[this.source]!
  }

  select = (source: number) => {
    this.source = source
    this.playback.stop()
    if (!this.list.isLoaded) void this.list.reload()
  }

  add = async () => {
    const isAdded = await pushNamed<boolean>('/selectService', { args: '3' })
    if (this.controller.isClosed) return
    if (isAdded) this.source = 0
    void this.lists[0]!.reload()
  }
}
