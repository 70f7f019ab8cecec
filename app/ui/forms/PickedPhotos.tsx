import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { files } from '../../platform/files'
import type { Picked } from '../../platform/pickers'
import { ImagePickerManager } from '../media/ImagePickerManager'
import { PhotoGrid } from '../media/PhotoGrid'

const maxPhotos = 8

interface PickedPhotosProps {
  photos: Picked[]
  onChange: (photos: Picked[]) => void
  addText: string
}

/** Photos that stay on the phone until the form is sent. */
export const PickedPhotos = observer(function PickedPhotos({ photos, onChange, addText }: PickedPhotosProps) {
  // Removes photos from an old draft if the phone has deleted their files.
  useEffect(() => {
    let isCurrent = true
    void Promise.all(photos.map(({ path }) => files.exists(path))).then((exist) => {
      if (isCurrent && exist.includes(false)) onChange(photos.filter((_, index) => exist[index]))
    })
    return () => {
      isCurrent = false
    }
  }, [photos, onChange])
  const add = async () => {
    const picked = await ImagePickerManager.selectMultiImage({ maxAssets: maxPhotos - photos.length })
    onChange([...photos, ...picked].slice(0, maxPhotos))
  }
  return (
    <PhotoGrid
      photos={photos}
      columns={3}
      max={maxPhotos}
      addText={addText}
      onAdd={add}
      onRemove={(photo) => onChange(photos.filter((other) => other !== photo))}
    />
  )
})
