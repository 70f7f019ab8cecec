import type { BaseController, Manner } from '../../../core/BaseController'
import { ConsultImUserEntity } from '../../../records/chatMembers'
import { list } from '../../../records/mapping'

/** The members of a group as the back end has them. */
export const readMembers = (controller: BaseController<any>, groupId: string, manner?: Manner) =>
  controller.getRequest(list(ConsultImUserEntity), '/appapi/imChatGroupUser/getMemberList/', { params: { groupId }, ...manner })
