/*
 * Draws the form for a new group as a stack of cards and gives the controller's confirm to the
 * button at the bottom. The controller owns the form, so a field switched there redraws the cards
 * here.
 */
import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../../core/pages/BasePage'
import { useController } from '../../../../core/pages/NavigatorView'
import { SendButton } from '../../../../ui/buttons/SendButton'
import { FormRows } from '../../../../ui/forms/FormRows'
import { RowCard, RowCards } from '../../../../ui/forms/RowCard'
import { AddChatController } from './AddChatController'

/** The fields of each further card. The first card shows all other fields. */
const furtherCards = [['canInvite', 'isInviteAudit'], ['canApply', 'isApplyAudit'], ['isCheckWanderMsg']] as const

export const AddChatPage = observer(function AddChatPage() {
  const { form, confirm } = useController(AddChatController)
  // A card is dropped when its first field is hidden: with 直播群 switched on, only the first card is
  // left. The fields of one card must therefore be shown and hidden together.
  return (
    <BasePage title="添加群聊" bottom={<SendButton text="确定" send={confirm} />}>
      <RowCards>
        <RowCard>
          <FormRows form={form} look="rows" except={furtherCards.flat()} />
        </RowCard>
        {furtherCards
          .filter(([firstField]) => form.isShown(firstField))
          .map((names) => (
            <RowCard key={names[0]}>
              <FormRows form={form} look="rows" only={names} />
            </RowCard>
          ))}
      </RowCards>
    </BasePage>
  )
})
