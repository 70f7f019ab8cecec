import CameraIcon from '~icons/ph/camera-plus'
import type { Picked } from '../../../platform/pickers'
import { TapButton } from '../../../ui/buttons/TapButton'
import { RowWithControl } from '../../../ui/forms/buildRowTextField'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { ImagePickerManager } from '../../../ui/media/ImagePickerManager'
import styles from './photos.module.css'
import SampleLicence from './SampleLicence'

interface PhotoProps {
  photo: Picked | null
  onPicked: (photo: Picked) => unknown
}

/** Keeps the previous photo if the user cancels. */
const createPicker = (onPicked: PhotoProps['onPicked']) => async () => {
  const photo = await ImagePickerManager.selectSinglePhotoType()
  if (photo) await onPicked(photo)
}

export const LicencePhoto = ({ photo, onPicked }: PhotoProps) => (
  <TapButton className={styles.licence} onTap={createPicker(onPicked)}>
    {photo ? <QLYNetworkImage url={photo.path} width="100%" height={150} fit="contain" alt="律师执业证书" /> : <SampleLicence />}
    <span>
      <CameraIcon />
      点击上传律师执业证书照片
    </span>
  </TapButton>
)

export const HeadPhoto = ({ photo, onPicked }: PhotoProps) => (
  <RowWithControl title="头像" onTap={createPicker(onPicked)}>
    <QLYNetworkImage url={photo?.path} width={40} height={40} borderRadius={8} isHeadImg />
  </RowWithControl>
)
