import { copyContext } from '../../../core/helpers/copyContext'
import { showTextToast } from '../../../core/pages/toast'
import { links } from '../../../platform/links'

type Phone = string | null | undefined

const showMissingPhone = () => showTextToast('手机号为空')

export const dialOrShowError = (phone: Phone) => (phone ? links.dial(phone) : showMissingPhone())

export const copyPhone = (phone: Phone) => (phone ? copyContext(phone) : showMissingPhone())
