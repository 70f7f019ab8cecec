import { BasePage } from '../../../core/pages/BasePage'
import { pushNamed } from '../../../core/pages/navigator'
import { CardRow, RowCard, RowCards } from '../../../ui/forms/RowCard'

export const BillSetPage = () => (
  <BasePage title="设置">
    <RowCards>
      <RowCard>
        <CardRow title="实名认证" onTap={() => void pushNamed('/realAuth')} />
      </RowCard>
    </RowCards>
  </BasePage>
)
