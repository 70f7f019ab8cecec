import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { FormRows } from '../../../ui/forms/FormRows'
import { LawyerAuthController } from './LawyerAuthController'

/** The photo comes first, since it fills in much of what follows. */
const order = ['licence', 'nickname', 'region', 'certificateNumber', 'lawOffice', 'head', 'sex', 'strengths', 'seniority', 'introduction']

export const LawyerAuthPage = observer(function LawyerAuthPage() {
  const { form, args: canSkip, skip, send } = useController(LawyerAuthController)
  return (
    <BasePage
      title="律师认证"
      back={canSkip && <span>跳过</span>}
      onBack={canSkip ? skip : undefined}
      bottom={<CustomButton text="确认" onTap={send} />}
    >
      {order.map((name) => (
        <FormRows key={name} form={form} look="rows" only={[name]} />
      ))}
    </BasePage>
  )
})
