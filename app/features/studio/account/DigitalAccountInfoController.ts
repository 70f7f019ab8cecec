import { BaseController, quietly } from '../../../core/BaseController'
import { HumanUserInfoEntity } from '../../../records/digitalHumanAccount'
import { ImagePickerManager } from '../../../ui/media/ImagePickerManager'
import { StudioFile } from '../shared/StudioFile'
import { StudioAccountChanged } from '../shared/studioEvents'

/** Opened with whose picture it is. */
export class DigitalAccountInfoController extends BaseController<HumanUserInfoEntity | undefined> {
  readonly user = this.args
  readonly photo = new StudioFile(this, 'avatar')

  /** The picture that shows: the new one as soon as it is picked. */
  get avatar(): string | null {
    return this.photo.file?.path ?? this.user?.avatar ?? null
  }

  selectPhoto = async () => {
    const picked = (await ImagePickerManager.selectImagePhotoType()).at(-1)
    if (!picked) return
    this.photo.take(picked)
    await this.saveHumanProfile()
  }

  /** Only a picture that has been stored is saved. */
  saveHumanProfile = async () => {
    const avatar = await this.waitFor(this.photo.address(), '上传中')
    if (!avatar) return
    const hasHappened = async () => {
      const { result } = await this.readByPost(HumanUserInfoEntity, '/appapi/humanUser/getInfo', quietly)
      return result?.avatar?.endsWith(avatar) ?? false
    }
    if (await this.submit('/appapi/my/profile/save', { params: { avatar }, hasHappened }, '操作成功')) StudioAccountChanged.fire()
  }
}
