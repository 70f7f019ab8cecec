import type { LawLicenseEntity } from '../../../records/authentication'

export const sexOptions = [
  { id: '0', name: '男' },
  { id: '1', name: '女' },
]

/** The fields that are filled in from the photo of a licence. */
export const licenceFields = ['nickname', 'certificateNumber', 'lawOffice', 'sex'] as const

export type LicenceData = Record<(typeof licenceFields)[number], string | null> & {
  /** The key of the photo on the back end. */
  resource: string
}

export const emptyLicence: LicenceData = { nickname: '', certificateNumber: '', lawOffice: '', sex: null, resource: '' }

export const toLicenceData = ({ nickname, certificateNumber, lawOffice, sex, resource }: LawLicenseEntity): LicenceData => ({
  nickname: nickname ?? '',
  certificateNumber: certificateNumber ?? '',
  lawOffice: lawOffice ?? '',
  sex: sex === '0' ? '0' : '1',
  resource: resource ?? '',
})
