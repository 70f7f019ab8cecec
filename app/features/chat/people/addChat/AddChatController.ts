import { PersonSelection } from '../../../../chat-kit/group/members/PersonSelection'
import { BaseController } from '../../../../core/BaseController'
import { pushNamed } from '../../../../core/pages/navigator'
import type { BillDictEntity } from '../../../../records/configuration'
import { dictionaryOptions } from '../../../../ui/choices/RemoteOptions'
import type { Field } from '../../../../ui/forms/Field'
import { Form } from '../../../../ui/forms/Form'
import { choice, text, toggleAsNumber } from '../../../../ui/forms/fields'
import { showPickerModal } from '../../../../ui/sheets/showPickerModal'
import { createGroup, type NewGroup } from '../createGroup'
import type { SelectPerson } from '../select/SelectPersonController'

/** Hides a field while the switch for a live broadcast is on. */
const onlyWithMembers = { when: ({ isAVChatRoom }: { isAVChatRoom: boolean }) => !isAVChatRoom }

/** Creates a group. The form is kept until the group exists. */
export class AddChatController extends BaseController {
  private readonly groupTypes = dictionaryOptions(this, 'group_type')
  /** The chosen members. They are kept while the user goes back to the form. */
  private readonly selection = new PersonSelection<SelectPerson>((person) => person)

  readonly form = new Form(this, 'new group', {
    groupName: text('群名称', { must: false }),
    isAVChatRoom: toggleAsNumber('直播群', 'isAVChatRoom'),
    groupType: choice<BillDictEntity>('群类型', () => this.chooseGroupType(), {
      show: ({ dictLabel }) => dictLabel,
      toParams: (type) => ({ groupType: type?.dictValue ?? null }),
    }),
    canInvite: toggleAsNumber('支持邀请入群', 'canInvite', onlyWithMembers),
    isInviteAudit: this.approvalSwitch('邀请入群需要审批', 'isInviteAudit', 'canInvite'),
    canApply: toggleAsNumber('支持申请入群', 'canApply', onlyWithMembers),
    isApplyAudit: this.approvalSwitch('申请入群需要审批', 'isApplyAudit', 'canApply'),
    isCheckWanderMsg: toggleAsNumber('是否需要漫游消息', 'isCheckWanderMsg', { start: true, ...onlyWithMembers }),
  })

  /** A switch for approval. It can be on only while invitations or applications are allowed. */
  private approvalSwitch(title: string, name: string, permission: 'canInvite' | 'canApply'): Field<boolean> {
    const { draw, ...field } = toggleAsNumber(title, name, { resetBy: [permission], ...onlyWithMembers })
    return {
      ...field,
      draw: ({ change, ...fieldProps }) => draw({ ...fieldProps, change: (isOn) => change(isOn && this.form.values[permission]) }),
    }
  }

  override onInit() {
    void this.groupTypes.preload()
  }

  private chooseGroupType = () => this.groupTypes.choose((types) => showPickerModal(types, { label: 'dictLabel', title: '请选择群类型' }))

  /** Resolves to whether the group was created. Except for a live broadcast, the user chooses the members first. */
  confirm = async (): Promise<boolean> => {
    if (!this.form.check()) return false
    const group = this.form.params as unknown as NewGroup
    const isCreated = group.isAVChatRoom ? await createGroup(this, group) : await this.choosePeople(group)
    if (isCreated) this.addCleanup(() => this.form.discard())
    return isCreated
  }

  private choosePeople = async (group: NewGroup) =>
    (await pushNamed<boolean>('/selectPerson', { args: { ...group, chosen: this.selection } })) ?? false
}
