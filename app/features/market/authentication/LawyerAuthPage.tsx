import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { SendButton } from '../../../ui/buttons/SendButton'
import { FormRows } from '../../../ui/forms/FormRows'
import { RowCard, RowCards } from '../../../ui/forms/RowCard'
import { LawyerAuthController } from './LawyerAuthController'

const fieldsAfterLicence = [
  'nickname',
  'region',
  'certificateNumber',
  'lawOffice',
  'head',
  'sex',
  'strengths',
  'seniority',
  'introduction',
] as const

export const LawyerAuthPage = observer(function LawyerAuthPage() {
  const { form, args: canSkip, skip, send } = useController(LawyerAuthController)
  return (
    <BasePage
      title="律师认证"
      back={canSkip && <span>跳过</span>}
      onBack={canSkip ? skip : undefined}
      bottom={<SendButton text="确认" send={send} />}
    >
      <RowCards>
        {/* The licence comes first, because its photo fills in some of the fields below. */}
        <FormRows form={form} only={['licence']} />
        <RowCard>
          <FormRows form={form} look="rows" only={fieldsAfterLicence} />
        </RowCard>
      </RowCards>
    </BasePage>
  )
})
