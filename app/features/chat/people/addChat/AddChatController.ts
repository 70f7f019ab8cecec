import { Choice } from '../../../../chat-kit/group/members/Choice'
import { BaseController } from '../../../../core/BaseController'
import { Draft } from '../../../../core/Draft'
import { pushNamed } from '../../../../core/pages/navigator'
import { refuse } from '../../../../core/pages/toast'
import type { BillDictEntity } from '../../../../records/configuration'
import { offeredDictionary } from '../../../../ui/choices/Offered'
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

/** As the back end writes it. */
const flag = (isOn: boolean) => (isOn ? 1 : 0)

/** What has been filled in stays until the group is there. */
export class AddChatController extends BaseController {
  private readonly draft = new Draft(this, 'new group', emptyForm)
  readonly form = this.draft.form
  private readonly groupTypes = offeredDictionary(this, 'group_type')
  /** Who is to be in the group stays too, while the user looks at the form once more. */
  private readonly chosen = new Choice<SelectPerson>((person) => person)

  override onInit() {
    void this.groupTypes.readAhead()
  }

  chooseGroupType = async () => {
    const chosen = await this.groupTypes.choose((types) =>
      showPickerModal(types, { selectPickerType: 'productLine', title: '请选择群类型' }),
    )
    if (chosen) this.form.groupType = chosen
  }

  setCanInvite = (isOn: boolean) => {
    this.form.canInvite = isOn
    if (!isOn) this.form.isInviteAudit = false
  }
  setIsInviteAudit = (isOn: boolean) => {
    this.form.isInviteAudit = isOn && this.form.canInvite
  }
  setCanApply = (isOn: boolean) => {
    this.form.canApply = isOn
    if (!isOn) this.form.isApplyAudit = false
  }
  setIsApplyAudit = (isOn: boolean) => {
    this.form.isApplyAudit = isOn && this.form.canApply
  }

  /** Answers whether the group is there: a live broadcast begins without members, for any other group they are chosen next. */
  confirm = async (): Promise<boolean> => {
    if (!this.form.groupType) return refuse('请选择群类型')
    const isCreated = this.form.isAVChatRoom ? await this.createLiveGroup() : await this.choosePeople()
    if (isCreated) this.untilClosed(() => this.draft.discard())
    return isCreated
  }

  private createLiveGroup() {
    return createGroup(this, { isAVChatRoom: 1, ...this.about })
  }

  private async choosePeople() {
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
    return (await pushNamed<boolean>('/selectPerson', { args })) ?? false
  }

  private get about() {
    return { groupType: this.form.groupType!.dictValue, groupName: this.form.groupName }
  }
}
