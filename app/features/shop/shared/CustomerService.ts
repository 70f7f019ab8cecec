import type { BaseController } from '../../../core/BaseController'
import { pushNamed } from '../../../core/pages/navigator'
import { chat, newSingleConversation } from '../../../platform/chat'
import { ServiceEntity } from '../../../records/shop'
import { Offered } from '../../../ui/choices/Offered'

/** Opens a chat with the shop's customer service. */
export class CustomerService {
  private readonly account: Offered<ServiceEntity>
  readonly readAhead: () => Promise<unknown>

  constructor(controller: BaseController<any>) {
    this.account = new Offered(controller, ServiceEntity, '/appapi/mallIm/getCustomerIm')
    this.readAhead = this.account.readAhead
  }

  chat = async () => {
    const { serviceId, serviceNickName } = (await this.account.get()) ?? {}
    if (!serviceId) return
    // The user is the customer service, so open the list of customers' chats.
    if (serviceId === (await chat.getLoginUser()).data) return void pushNamed('/shopChatList')
    const selectedConversation = newSingleConversation(serviceId, { showName: serviceNickName ?? '' })
    void pushNamed('/chat', { args: { selectedConversation, isMallIm: true }, preventDuplicates: false })
  }
}
