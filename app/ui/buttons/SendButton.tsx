import { lockFields } from '../../core/pages/lockFields'
import { useRoute } from '../../core/pages/NavigatorView'
import { navigator } from '../../core/pages/navigator'
import { CustomButton } from './CustomButton'

interface SendButtonProps {
  text: string
  /** Resolves to whether sending succeeded. */
  send: () => Promise<boolean>
  /** A small button for the title bar, instead of the main button at the bottom of the page. */
  inTitleBar?: boolean
}

const smallStyle = { width: 'auto', minWidth: 45, height: 24, padding: '0 6px', borderRadius: 4, background: '#005be3', fontSize: 14 }

/** Sends the page's form, whose fields are disabled meanwhile. After success, closes the page with the result `true`. */
export function SendButton({ text, send, inTitleBar }: SendButtonProps) {
  const route = useRoute()
  const sendAndLeave = async () => {
    if (await lockFields(route, send())) navigator.close(route, true)
  }
  return <CustomButton text={text} style={inTitleBar ? smallStyle : undefined} onTap={sendAndLeave} />
}
