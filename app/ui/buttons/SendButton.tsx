import { useHold } from '../../core/BasePage'
import { useRoute } from '../../core/NavigatorView'
import { navigator } from '../../core/navigator'
import { CustomButton } from './CustomButton'

interface SendButtonProps {
  text: string
  /** Answers whether it has arrived. */
  send: () => Promise<boolean>
  /** As wide as its room; else it is a small one, for the title bar. */
  isWide?: boolean
}

const small = { width: 45, height: 24, padding: 0, borderRadius: 4, background: '#005be3', fontSize: 12 }

/** Sends what the page holds, which stands still meanwhile. Once it has arrived, the page closes and tells whoever opened it. */
export function SendButton({ text, send, isWide }: SendButtonProps) {
  const route = useRoute()
  const hold = useHold()
  const sendAndLeave = async () => {
    hold(true)
    const hasArrived = await send().finally(() => hold(false))
    if (hasArrived) navigator.close(route, true)
  }
  return <CustomButton text={text} style={isWide ? undefined : small} onTap={sendAndLeave} />
}
