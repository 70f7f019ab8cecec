import { refreshUser } from '../../../core/account/refreshUser'
import { StorageManager } from '../../../core/account/StorageManager'
import { BaseController, quietly } from '../../../core/BaseController'
import { LoginSuccess } from '../../../core/events'
import { removeRouteUntil } from '../../../core/pages/navigator'
import { showErrorToast } from '../../../core/pages/toast'
import { multipart } from '../../../core/requests/multipart'
import { files } from '../../../platform/files'
import type { Picked } from '../../../platform/pickers'
import { LawLicenseEntity } from '../../../records/authentication'
import { Form } from '../../../ui/forms/Form'
import { underReviewStatus } from '../shared/underReviewStatus'
import { emptyLicence, type LicenceData, licenceFields, toLicenceData } from './LicenceData'
import { lawyerFields } from './lawyerFields'

/** The user's application for verification as a lawyer. The page is opened with true if it can be skipped. */
export class LawyerAuthController extends BaseController<boolean | undefined> {
  readonly form = new Form(
    this,
    'lawyer',
    lawyerFields((photo) => this.takeLicence(photo)),
    {
      pack: multipart,
      onFail: (text) => showErrorToast(text === '所选城市无效' ? '所选城市无效，请手动选择所在地' : text),
      hasHappened: async () => (await refreshUser(this, quietly)).result?.autherizedStatus === underReviewStatus,
    },
  )

  override onInit() {
    void this.dropLostPhotos()
  }

  /** Removes photos from a restored draft if the phone has deleted their files. */
  private async dropLostPhotos() {
    const { values, set } = this.form
    for (const name of ['licence', 'head'] as const) {
      const photo = values[name]
      if (photo && !(await files.exists(photo.path)) && values[name] === photo) set(name, null)
    }
  }

  /** Fills in the form from a new photo of the licence. If that fails, only the values from the previous photo are removed. */
  takeLicence = async (photo: Picked) => {
    this.applyLicence(emptyLicence, (value, previousValue) => value === previousValue)
    const params = await multipart({ file: { path: photo.path, fileName: 'uploadImage_2.png' } })
    const { result } = await this.readByPost(LawLicenseEntity, '/appapi/common/ocrLawlicense', { params })
    if (result && this.form.values.licence?.path === photo.path) this.applyLicence(toLicenceData(result))
  }

  private applyLicence(licence: LicenceData, shouldReplace: (value: unknown, previousValue: unknown) => boolean = () => true) {
    const { set, values } = this.form
    const previousLicence = values.read
    for (const name of licenceFields) if (shouldReplace(values[name], previousLicence[name])) set(name, licence[name])
    set('read', licence)
  }

  skip = () => removeRouteUntil('/')

  /** Resolves to whether the application was sent. */
  send = async () => {
    const isSent = await this.form.send('/appapi/user/submitAuditAttorney')
    if (isSent) {
      await StorageManager.changeAuthStatus()
      LoginSuccess.fire('refreshUserInfo')
    }
    return isSent
  }
}
