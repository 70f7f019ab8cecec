import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { files } from '../../../platform/files'
import type { Picked } from '../../../platform/pickers'
import { ImagePickerManager } from '../../../ui/media/ImagePickerManager'
import { PhotoGrid } from '../../../ui/media/PhotoGrid'

const mostPhotos = 8

interface EvidencePhotosProps {
  photos: Picked[]
  onChange: (photos: Picked[]) => void
}

export const EvidencePhotos = observer(function EvidencePhotos({ photos, onChange }: EvidencePhotosProps) {
  // The phone does not keep picked pictures for ever: of a form that comes back later some may be gone.
  // biome-ignore lint/correctness/useExhaustiveDependencies: once is enough
  useEffect(() => {
    void Promise.all(photos.map(({ path }) => files.exists(path))).then((exist) => {
      if (exist.includes(false)) onChange(photos.filter((_, index) => exist[index]))
    })
  }, [])
  const add = async () => {
    const picked = await ImagePickerManager.selectMultiImage({ maxAssets: mostPhotos })
    onChange([...photos, ...picked].slice(0, mostPhotos))
  }
  return (
    <PhotoGrid
      photos={photos}
      columns={3}
      most={mostPhotos}
      addText="添加照片"
      onAdd={add}
      onRemove={(photo) => onChange(photos.filter((other) => other !== photo))}
    />
  )
})
