import { BaseController, quietly } from '../../../core/BaseController'
import { HumanUserInfoEntity } from '../../../records/digitalHumanAccount'
import { ImagePickerManager } from '../../../ui/media/ImagePickerManager'
import { StudioFile } from '../shared/StudioFile'
import { StudioAccountChanged } from '../shared/studioEvents'

/** The page is opened with the user's data. */
export class DigitalAccountInfoController extends BaseController<HumanUserInfoEntity | undefined> {
  readonly user = this.args
  readonly photo = new StudioFile(this, 'avatar')

  /** The image to show: a newly picked one appears before it is uploaded. */
  get avatar(): string | null {
    return this.photo.file?.path ?? this.user?.avatar ?? null
  }

  selectPhoto = async () => {
    const picked = (await ImagePickerManager.selectImagePhotoType()).at(-1)
    if (!picked) return
    this.photo.setFile(picked)
    await this.saveHumanProfile()
  }

  /** Saves the image after it has been uploaded. */
  saveHumanProfile = async () => {
    const avatar = await this.showLoadingDuring(this.photo.address(), '上传中')
    if (!avatar) return
    const hasHappened = async () => {
      const { result } = await this.readByPost(HumanUserInfoEntity, '/appapi/humanUser/getInfo', quietly)
      return result?.avatar?.endsWith(avatar) ?? false
    }
    if (await this.submit('/appapi/my/profile/save', { params: { avatar }, hasHappened }, '操作成功')) StudioAccountChanged.fire()
  }
}
