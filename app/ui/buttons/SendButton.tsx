import { hold } from '../../core/pages/hold'
import { useRoute } from '../../core/pages/NavigatorView'
import { navigator } from '../../core/pages/navigator'
import { CustomButton } from './CustomButton'

interface SendButtonProps {
  text: string
  /** Answers whether it has arrived. */
  send: () => Promise<boolean>
  /** A small one, at the right of the title bar; else it is the main button, for the page's bottom. */
  inTitleBar?: boolean
}

const small = { width: 'auto', minWidth: 45, height: 24, padding: '0 6px', borderRadius: 4, background: '#005be3', fontSize: 14 }

/** Sends what the page holds, which stands still meanwhile. Once it has arrived, the page closes and tells whoever opened it. */
export function SendButton({ text, send, inTitleBar }: SendButtonProps) {
  const route = useRoute()
  const sendAndLeave = async () => {
    if (await hold(route, send())) navigator.close(route, true)
  }
  return <CustomButton text={text} style={inTitleBar ? small : undefined} onTap={sendAndLeave} />
}
