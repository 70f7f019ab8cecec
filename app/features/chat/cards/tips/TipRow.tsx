import { untracked } from 'mobx'
import { observer } from 'mobx-react-lite'
import { type ReactNode, useEffect, useMemo } from 'react'
import { type ChatContextValue, useChat } from '../../../../chat-kit/chat/ChatContext'
import { Bubble } from '../../../../chat-kit/chat/messages/Bubble'
import { DefaultMessageRow } from '../../../../chat-kit/chat/messages/DefaultMessageRow'
import { chatGlobalModel } from '../../../../chat-kit/models/KitChatGlobalModel'
import { useController } from '../../../../core/pages/NavigatorView'
import { type Message, systemAccount } from '../../../../platform/chat'
import { readJsonObject } from '../../../../services/readJsonObject'
import { CardsController } from '../CardsController'
import { TipKind } from './TipKind'
import styles from './tips.module.css'

interface TipRowProps {
  message: Message
  /** Whether the back end has confirmed what the message says. */
  isConfirmed: boolean
  children: ReactNode
}

/**
 * The row of a tip about a payment or the end of a service. It appears as a notice only if the company has sent or confirmed it.
 * Otherwise it appears as an ordinary message of its sender, because any user can send a false tip.
 */
export const TipRow = observer(function TipRow({ message, isConfirmed, children }: TipRowProps) {
  const { paidPayOrders, getOrderStatus } = useController(CardsController)
  const chat = useChat()
  const orderSn = useMemo(() => findPaidOrder(message, chat), [message, chat])
  useEffect(() => {
    if (orderSn) void getOrderStatus(orderSn)
  }, [orderSn, getOrderStatus])

  if (isConfirmed || message.sender === systemAccount || paidPayOrders.has(orderSn)) return children
  return (
    <DefaultMessageRow message={message}>
      <Bubble isSelf={message.isSelf}>
        <span className={styles.said}>{children}</span>
      </Bubble>
    </DefaultMessageRow>
  )
})

/** Finds the order of a payment message: the last one before it with the same amount. Returns '' if there is none. */
function findPaidOrder({ msgID, customElem }: Message, { model }: ChatContextValue): string {
  const { msgBizType, paidAmount } = readJsonObject(customElem?.data) ?? {}
  if (msgBizType !== TipKind.paid) return ''
  return untracked(() => {
    const { ids } = model.history
    for (let index = ids.lastIndexOf(msgID) - 1; index >= 0; index--) {
      const { orderSn, money, discountPrice } = readJsonObject(chatGlobalModel.messages.get(ids[index]!)?.customElem?.data) ?? {}
      if (typeof orderSn === 'string' && Number(money ?? discountPrice) === Number(paidAmount)) return orderSn
    }
    return ''
  })
}
