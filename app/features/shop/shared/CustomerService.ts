import type { BaseController } from '../../../core/BaseController'
import { pushNamed } from '../../../core/pages/navigator'
import { chat, newSingleConversation } from '../../../platform/chat'
import { ServiceEntity } from '../../../records/shop'
import { RemoteOptions } from '../../../ui/choices/RemoteOptions'

/** Opens a chat with the shop's customer service. */
export class CustomerService {
  private readonly account: RemoteOptions<ServiceEntity>
  readonly preload: () => Promise<unknown>

  constructor(controller: BaseController<any>) {
    this.account = new RemoteOptions(controller, ServiceEntity, '/appapi/mallIm/getCustomerIm')
    this.preload = this.account.preload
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
