import { JsBackRefreshData } from '../../core/events'
import { useHold } from '../../core/pages/BasePage'
import { useRoute } from '../../core/pages/NavigatorView'
import { navigator } from '../../core/pages/navigator'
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
    if (!hasArrived) return
    if (navigator.routes.includes(route)) navigator.close(route, true)
    else JsBackRefreshData.fire('refresh') // whoever has left sees the lists behind the page already
  }
  return <CustomButton text={text} style={isWide ? undefined : small} onTap={sendAndLeave} />
}
