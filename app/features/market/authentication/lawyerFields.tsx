import type { Picked } from '../../../platform/pickers'
import { choice, field, hiddenField, region, text } from '../../../ui/forms/fields'
import { showPickerModal } from '../../../ui/sheets/showPickerModal'
import { emptyLicence, type LicenceData, sexOptions } from './LicenceData'
import { HeadPhoto, LicencePhoto } from './photos'

const textOptions = { hint: '请填写' }
const chooseSex = async () => (await showPickerModal(sexOptions, { label: 'name' }))?.id

/** The fields are checked in this order. `takeLicence` is called with each new photo of the licence. */
export const lawyerFields = (takeLicence: (photo: Picked) => Promise<void>) => ({
  nickname: text('姓名', { ...textOptions, missing: '请输入名字' }),
  licence: field<Picked | null>({
    title: '律师执业证',
    missing: '请上传律师执业证',
    empty: null,
    toParams: () => ({}),
    draw: ({ value, change }) => {
      const changePhoto = (photo: Picked) => {
        change(photo)
        return takeLicence(photo)
      }
      return <LicencePhoto photo={value} onPicked={changePhoto} />
    },
  }),
  certificateNumber: text('执业证号', { ...textOptions, missing: '请填写执业证号', keyboardType: 'code' }),
  lawOffice: text('律所', { ...textOptions, missing: '请填写律所' }),
  region: region('所在地', { hint: '请选择', missing: '请选择所在地' }),
  head: field<Picked | null>({
    title: '头像',
    must: false,
    empty: null,
    toParams: (photo) => (photo ? { files: { path: photo.path, fileName: 'uploadImage_1.png' } } : {}),
    draw: ({ value, change }) => <HeadPhoto photo={value} onPicked={change} />,
  }),
  sex: choice('性别', chooseSex, { hint: '请选择', must: false, show: (sex) => sexOptions.find(({ id }) => id === sex)?.name }),
  strengths: text('擅长领域', { ...textOptions, must: false }),
  seniority: text('从业年数', { ...textOptions, must: false, keyboardType: 'number' }),
  introduction: text('个人介绍', { ...textOptions, must: false }),
  /** The values that were read from the photo. Another photo removes them. */
  read: hiddenField<LicenceData>(emptyLicence, { toParams: ({ resource }) => ({ resource }) }),
})
