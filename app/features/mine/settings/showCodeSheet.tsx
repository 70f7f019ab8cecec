import { useEffect, useState } from 'react'
import { StorageManager } from '../../../core/account/StorageManager'
import { getEncryptedPhone } from '../../../core/helpers/ToolsUtil'
import { TapButton } from '../../../ui/buttons/TapButton'
import { Input } from '../../../ui/fields/Input'
import { useCountdown } from '../../../ui/login/useCountdown'
import { ClosableHeader } from '../../../ui/overlays/ClosableHeader'
import { showSheet } from '../../../ui/sheets/showSheet'
import styles from './showCodeSheet.module.css'

const title = '输入短信验证码'
const digitIndexes = [0, 1, 2, 3]

interface CodeSheetProps {
  sendAgain: () => Promise<boolean>
  close: (code?: string) => void
}

/** Asks for the SMS code that was just sent. Resolves to the code once its last digit is typed. */
export function showCodeSheet(sendAgain: () => Promise<boolean>): Promise<string | undefined> {
  return showSheet<string>((close) => <CodeSheet sendAgain={sendAgain} close={close} />, { closing: 'guarded', label: title }).closed
}

function CodeSheet({ sendAgain, close }: CodeSheetProps) {
  const [code, setCode] = useState('')
  const { left: secondsLeft, isRunning, start } = useCountdown(60)
  // biome-ignore lint/correctness/useExhaustiveDependencies: the countdown starts when the sheet opens
  useEffect(start, [])

  const changeCode = (text: string) => {
    setCode(text.slice(0, digitIndexes.length))
    if (text.length >= digitIndexes.length) close(text.slice(0, digitIndexes.length))
  }
  return (
    <div className={styles.sheet}>
      <ClosableHeader title={title} onClose={close} />
      <p>验证码已发送至 {getEncryptedPhone(StorageManager.userLoginEntity?.phoneNumber ?? '')}</p>
      <div className={styles.code}>
        {digitIndexes.map((index) => (
          <span key={index} data-next={index === code.length || undefined}>
            {code[index]}
          </span>
        ))}
        <Input
          value={code}
          onChange={changeCode}
          allowed={/\d/}
          keyboardType="phone"
          autoComplete="one-time-code"
          aria-label="验证码"
          autoFocus
          className={styles.field}
        />
      </div>
      <TapButton className={styles.again} disabled={isRunning} onTap={async () => (await sendAgain()) && start()}>
        {isRunning ? `${secondsLeft}s后重试` : '重新发送'}
      </TapButton>
    </div>
  )
}
