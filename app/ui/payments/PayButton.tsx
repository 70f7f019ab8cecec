import { CustomButton } from '../buttons/CustomButton'

interface PayButtonProps {
  text: string
  /** Disables the button while the result of a payment is unknown, so that the user does not pay twice. */
  isAwaited: boolean
  onTap: () => unknown
}

export const PayButton = ({ text, isAwaited, onTap }: PayButtonProps) => (
  <CustomButton text={isAwaited ? '支付结果确认中' : text} aria-disabled={isAwaited} onTap={isAwaited ? undefined : onTap} />
)
