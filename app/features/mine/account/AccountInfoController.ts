import { observable } from 'mobx'
import { refreshUser } from '../../../core/account/refreshUser'
import { StorageManager } from '../../../core/account/StorageManager'
import { BaseController, quietly } from '../../../core/BaseController'
import { showErrorToast, showTextToast } from '../../../core/pages/toast'
import { multipart } from '../../../core/requests/multipart'
import { pickers } from '../../../platform/pickers'
import { any } from '../../../records/mapping'
import { UpdateImgEntity, type UserLoginEntity } from '../../../records/user'
import { ImagePickerManager } from '../../../ui/media/ImagePickerManager'

export class AccountInfoController extends BaseController<UserLoginEntity | null | undefined> {
  @observable accessor name = this.args?.nickname ?? ''
  /** The URL of the user's image. It changes once a new image is uploaded. */
  @observable accessor avatarUrl = this.args?.avatar ?? null
  /** The path of the last picked image, or null if its upload has failed. */
  @observable accessor pickedAvatarFile: string | null = null
  private runningUpload: Promise<boolean> | null = null

  get roleName(): string {
    return this.args?.roleName ?? this.args?.roleList?.[0]?.roleName ?? ''
  }

  pickAvatar = async () => {
    const picked = await ImagePickerManager.albumPhotographGetImages()
    if (!picked) return
    this.pickedAvatarFile = picked.path
    this.runningUpload = this.updateUserImage(picked.path)
    if (!(await this.runningUpload)) this.pickedAvatarFile = null
    this.runningUpload = null
  }

  private async updateUserImage(path: string): Promise<boolean> {
    const smallPath = await pickers.compressToJpeg(path, `${path}.small.jpg`, { maxSide: 400 })
    const params = await multipart({ file: { path: smallPath ?? path, fileName: 'headImage.png' } })
    const { result } = await this.readByPost(UpdateImgEntity, '/appapi/common/upload', { params })
    if (result?.fileUrl) this.avatarUrl = result.fileUrl
    return Boolean(result?.fileUrl)
  }

  /** Resolves to whether the changes are saved. First waits for the upload of a picked image. If that fails, saves nothing. */
  updateUserInfo = async (): Promise<boolean> => {
    const { name } = this
    if (!name) return showErrorToast('请输入名称')
    if (this.runningUpload && !(await this.runningUpload)) return false
    const avatar = this.avatarUrl
    const hasHappened = async () => {
      const { result: user } = await refreshUser(this, quietly)
      return user?.nickname === name && user.avatar === avatar
    }
    const { succeeded } = await this.change(any, '/appapi/appUser/update', { params: { avatar, nickName: name }, hasHappened })
    if (!succeeded) return false
    showTextToast('修改成功')
    void StorageManager.updateUser({ avatar, nickname: name })
    return true
  }
}
