import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { bind } from '../../../ui/fields/bind'
import { buildRowTextField } from '../../../ui/forms/buildRowTextField'
import { RowCard, RowCards } from '../../../ui/forms/RowCard'
import { RealAuthController } from './RealAuthController'

const titleColor = 'var(--text)'

export const RealAuthPage = observer(function RealAuthPage() {
  const controller = useController(RealAuthController)
  return (
    <BasePage title="实名认证" bottom={<CustomButton text="下一步" onTap={() => controller.hold(controller.authenticate())} />}>
      <RowCards>
        <RowCard>
          <div>
            {buildRowTextField('姓名', '请输入姓名', { ...bind(controller, 'name'), titleColor })}
            {buildRowTextField('身份证', '请输入本人身份证号', { ...bind(controller, 'idCard'), titleColor })}
          </div>
        </RowCard>
      </RowCards>
    </BasePage>
  )
})
