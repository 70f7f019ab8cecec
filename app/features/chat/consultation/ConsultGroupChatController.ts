import { pushNamed } from '../../../core/pages/navigator'
import { AppChatController } from '../shared/AppChatController'
import { isConsultation } from '../shared/groupMarks'
import { Applicants } from './applications/Applicants'
import { findPrivateChatPartner } from './findPrivateChatPartner'

/** One open chat with a consultation or an internal group. */
export class ConsultGroupChatController extends AppChatController {
  readonly applicants = new Applicants(this, this.groupID)

  override onInit() {
    this.applicants.follow()
    this.keepCustomDataLoaded()
  }

  /** False for a consultation, and for a group without a picture, because only the picture's URL tells the kind of a group. */
  get hasMembersPage() {
    return this.conversation.faceUrl !== '' && !isConsultation(this.conversation)
  }

  openMembers = async () => {
    const args = { selectedConversation: this.conversation }
    const isDissolved = await pushNamed('/consultGroupManage', { args, preventDuplicates: false })
    if (isDissolved) this.leave()
  }

  openMember = async (userID: string) => {
    const member = await findPrivateChatPartner(userID)
    if (member && this.isOnTop) await this.offerPrivateChat(member)
  }
}
