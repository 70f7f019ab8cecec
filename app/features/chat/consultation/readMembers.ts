import type { BaseController, RequestVisibility } from '../../../core/BaseController'
import { ConsultImUserEntity } from '../../../records/chatMembers'
import { list } from '../../../records/mapping'

/** Reads a group's members from the back end, not from the chat service. */
export const readMembers = (controller: BaseController<any>, groupId: string, visibility?: RequestVisibility) =>
  controller.getRequest(list(ConsultImUserEntity), '/appapi/imChatGroupUser/getMemberList/', { params: { groupId }, ...visibility })
