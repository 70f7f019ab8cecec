import { CustomButton } from '../buttons/CustomButton'

interface PayButtonProps {
  text: string
  /** A payment was made, and nobody knows yet whether it went through: no second one is offered. */
  isAwaited: boolean
  onTap: () => unknown
}

export const PayButton = ({ text, isAwaited, onTap }: PayButtonProps) => (
  <CustomButton text={isAwaited ? '支付结果确认中' : text} aria-disabled={isAwaited} onTap={isAwaited ? undefined : onTap} />
)
