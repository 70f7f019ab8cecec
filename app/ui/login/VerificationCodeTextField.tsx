import { type CSSProperties, useRef } from 'react'
import { showLoadingDuring } from '../../core/pages/showLoadingDuring'
import { showTextToast } from '../../core/pages/toast'
import { QLYNetwork } from '../../core/requests/QLYNetwork'
import { any } from '../../records/mapping'
import { openUserAgreement } from '../agreements'
import { TapButton } from '../buttons/TapButton'
import { showSelectDialogHighLight } from '../dialogs/showSelectDialogHighLight'
import { CustomTextField } from '../fields/CustomTextField'
import { useCountdown } from './useCountdown'
import styles from './VerificationCodeTextField.module.css'

interface VerificationCodeTextFieldProps {
  /** The phone number that receives the code. */
  phone: string
  value: string
  onChange: (code: string) => void
  agreed: boolean
  /** Called when the user accepts the agreement in the dialog that this field opens. */
  onAgreed?: () => void
  /** Style of the text and the hint. */
  style?: CSSProperties
}

/** The field for a verification code, with a button that requests one by text message and then counts down to the next. */
export function VerificationCodeTextField({ phone, value, onChange, agreed, onAgreed, style }: VerificationCodeTextFieldProps) {
  const countdown = useCountdown(60)
  const field = useRef<HTMLInputElement>(null)

  const requestCode = async () => {
    if (countdown.isRunning) return
    if (!phone) return showTextToast('请输入手机号')
    const params = { phoneNumber: phone, path: '/mobileLogin', smsBizType: '0' }
    const response = await showLoadingDuring(
      QLYNetwork.request(any, '/publicApi/login/sendSmsCode', { method: 'post', params, isChange: true }),
    )
    if (!response.succeeded) return showTextToast(response.msg || '发送失败')
    countdown.start()
    field.current?.focus()
  }
  const agreeAndRequestCode = async () => {
    if (!agreed) {
      if (!phone) return showTextToast('请输入手机号')
      if (!(await showSelectDialogHighLight(() => openUserAgreement()))) return
      onAgreed?.()
    }
    await requestCode()
  }
  return (
    <div className={styles.row}>
      <CustomTextField ref={field} value={value} onChange={onChange} hintText="请输入验证码" autoComplete="one-time-code" style={style} />
      <TapButton className={styles.send} data-counting={countdown.isRunning || undefined} onTap={agreeAndRequestCode}>
        {countdown.isRunning ? `${countdown.left}s后重试` : countdown.hasEnded ? '重新获取' : '获取验证码'}
      </TapButton>
    </div>
  )
}
