import { useEffect, useMemo, useState } from 'react'
import PlayIcon from '~icons/ph/play-fill'
import { ScreenTitleBar, showScreen } from '../screens/screen'
import screenStyles from '../screens/screen.module.css'
import styles from './ChoiceGrid.module.css'
import { showCrop } from './CropScreen'
import { copyToTempFolder, type Picked } from './copyToTempFolder'

interface Choice {
  chosen: File[]
  max: number
  /**
   * If given, images and other files have a button "编辑", but videos don't. For an image, the button lets the user crop it. For
   * any other file, the button calls `onEdit`.
   */
  onEdit?(item: Picked): void
}

function useObjectUrls(chosen: File[]) {
  const addresses = useMemo(() => chosen.map((file) => URL.createObjectURL(file)), [chosen])
  useEffect(() => () => addresses.forEach(URL.revokeObjectURL), [addresses])
  return addresses
}

function ChoiceGrid({ chosen: original, max, onEdit, onDone }: Choice & { onDone(selected: File[]): void }) {
  const [chosen, setChosen] = useState(original)
  const [selected, setSelected] = useState(() => chosen.slice(0, max))
  const addresses = useObjectUrls(chosen)
  const isFull = selected.length === max

  const toggle = (file: File) => setSelected(selected.includes(file) ? selected.filter((other) => other !== file) : [...selected, file])
  const edit = async (file: File, address: string) => {
    if (!file.type.startsWith('image/')) return onEdit?.(await copyToTempFolder(file, file.name))
    const croppedImage = await showCrop(address)
    if (!croppedImage) return
    const croppedFile = new File([croppedImage], file.name.replace(/(\.[^.]*)?$/, '.jpg'), { type: croppedImage.type })
    const replace = (files: File[]) => files.map((other) => (other === file ? croppedFile : other))
    setChosen(replace)
    setSelected(replace)
  }

  return (
    <>
      <ScreenTitleBar title={`已选 ${selected.length}/${max}`} onBack={() => onDone([])} />
      {chosen.length > max && <p className={styles.hint}>最多选择 {max} 项，点按可更换</p>}
      <ul className={styles.grid}>
        {chosen.map((file, index) => {
          const number = selected.indexOf(file) + 1
          const isVideo = file.type.startsWith('video/')
          return (
            <li key={addresses[index]}>
              <button
                type="button"
                className={styles.tile}
                aria-label={file.name}
                aria-pressed={number > 0}
                disabled={isFull && !number}
                onClick={() => toggle(file)}
              >
                {isVideo ? (
                  <video src={addresses[index]} preload="metadata" muted />
                ) : (
                  <img src={addresses[index]} alt="" decoding="async" />
                )}
                {isVideo && <PlayIcon className={styles.play} />}
                <span className={styles.place}>{number || ''}</span>
              </button>
              {onEdit && !isVideo && (
                <button type="button" className={styles.edit} onClick={() => edit(file, addresses[index]!)}>
                  编辑
                </button>
              )}
            </li>
          )
        })}
      </ul>
      <footer className={styles.footer}>
        <button type="button" className={screenStyles.main} disabled={selected.length === 0} onClick={() => onDone(selected)}>
          确定
        </button>
      </footer>
    </>
  )
}

export const showChoiceGrid = (choice: Choice) =>
  showScreen<File[]>('选择图片', [], (close) => <ChoiceGrid {...choice} onDone={close} />, {
    isNonModal: Boolean(choice.onEdit), // a modal dialog would cover the toast that `onEdit` may show
  })
