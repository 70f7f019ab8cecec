import { observer } from 'mobx-react-lite'
import { CustomButton } from '../../../../ui/buttons/CustomButton'
import { bind } from '../../../../ui/fields/bind'
import { buildTextField } from '../../../../ui/forms/buildTextField'
import { showSheet } from '../../../../ui/sheets/showSheet'
import type { DigitalHumanMineController } from '../DigitalHumanMineController'
import styles from './showCarmine.module.css'

interface RedeemFormProps {
  controller: DigitalHumanMineController
  onDone: () => void
}

const RedeemForm = observer(function RedeemForm({ controller, onDone }: RedeemFormProps) {
  const redeem = async () => {
    if (await controller.useCardRecord()) onDone()
  }
  return (
    <div className={styles.redeem}>
      {buildTextField('请输入卡密', {
        ...bind(controller, 'cardCode'),
        textAlign: 'center',
        keyboardType: 'code',
        autoFocus: true,
        'aria-label': '卡密',
      })}
      <CustomButton text="确认兑换" onTap={redeem} />
    </div>
  )
})

/** Lets the user redeem a card code. The text is kept until that succeeds. */
export const showCarmine = (controller: DigitalHumanMineController) =>
  showSheet((close) => <RedeemForm controller={controller} onDone={close} />, { title: '卡密兑换' })
