import { observableRef } from 'mobx'
import { Choice } from '../../../../chat-kit/group/members/Choice'
import { BaseController, quietly } from '../../../../core/BaseController'
import { Draft } from '../../../../core/Draft'
import { pushNamed } from '../../../../core/navigator'
import { refuse } from '../../../../core/toast'
import { BillDictEntity } from '../../../../records/configuration'
import { list } from '../../../../records/mapping'
import { showPickerModal } from '../../../../ui/sheets/showPickerModal'
import { createGroup } from '../createGroup'
import type { SelectPerson } from '../select/SelectPersonController'

const emptyForm = {
  groupName: '',
  groupType: null as BillDictEntity | null,
  isAVChatRoom: false,
  canInvite: false,
  isInviteAudit: false,
  canApply: false,
  isApplyAudit: false,
  isCheckWanderMsg: true,
}

const flag = (isOn: boolean) => (isOn ? 1 : 0)

/** What has been filled in stays until the group is there. */
export class AddChatController extends BaseController {
  private readonly draft = new Draft(this, 'new group', emptyForm)
  readonly form = this.draft.form
  @observableRef private accessor groupTypes: BillDictEntity[] | null = null
  /** Who is to be in the group stays too, while the user looks at the form once more. */
  private readonly chosen = new Choice<SelectPerson>((person) => person)

  override onInit() {
    void this.loadGroupTypes(quietly)
  }

  chooseGroupType = async () => {
    if (!this.groupTypes) await this.loadGroupTypes()
    if (!this.groupTypes || !this.isOnTop) return
    const chosen = await showPickerModal(this.groupTypes, { selectPickerType: 'productLine', title: '请选择群类型' })
    if (chosen) this.form.groupType = chosen
  }

  setCanInvite = (isOn: boolean) => {
    Object.assign(this.form, { canInvite: isOn, isInviteAudit: isOn && this.form.isInviteAudit })
  }
  setIsInviteAudit = (isOn: boolean) => {
    this.form.isInviteAudit = isOn && this.form.canInvite
  }
  setCanApply = (isOn: boolean) => {
    Object.assign(this.form, { canApply: isOn, isApplyAudit: isOn && this.form.isApplyAudit })
  }
  setIsApplyAudit = (isOn: boolean) => {
    this.form.isApplyAudit = isOn && this.form.canApply
  }

  /** Answers whether the group is there: a live broadcast begins without members, for any other group they are chosen next. */
  confirm = async (): Promise<boolean> => {
    if (!this.form.groupType) return refuse('请选择群类型')
    const isCreated = await (this.form.isAVChatRoom ? this.createLiveGroup() : this.choosePeople())
    if (isCreated) this.untilClosed(() => this.draft.discard())
    return Boolean(isCreated)
  }

  private createLiveGroup() {
    return createGroup(this, { isAVChatRoom: 1, ...this.about })
  }

  private choosePeople() {
    const { canInvite, isInviteAudit, canApply, isApplyAudit, isCheckWanderMsg } = this.form
    const args = {
      isAVChatRoom: 0,
      ...this.about,
      canInvite: flag(canInvite),
      isInviteAudit: flag(isInviteAudit),
      canApply: flag(canApply),
      isApplyAudit: flag(isApplyAudit),
      isCheckWanderMsg: flag(isCheckWanderMsg),
      chosen: this.chosen,
    }
    return pushNamed<boolean>('/selectPerson', { args })
  }

  private get about() {
    return { groupType: this.form.groupType!.dictValue, groupName: this.form.groupName }
  }

  private async loadGroupTypes(options = {}) {
    const params = { dictType: 'group_type' }
    const { result } = await this.getRequest(list(BillDictEntity), '/appapi/dict/type/list', { params, ...options })
    if (result) this.groupTypes = result
  }
}
