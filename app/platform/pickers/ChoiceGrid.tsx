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
  /** If given, images have a button "编辑" to crop them. Some phones also offer other files, whose button calls this. */
  onEdit?(item: Picked): void
}

function useAddresses(chosen: File[]) {
  const addresses = useMemo(() => chosen.map((file) => URL.createObjectURL(file)), [chosen])
  useEffect(() => () => addresses.forEach(URL.revokeObjectURL), [addresses])
  return addresses
}

function ChoiceGrid({ chosen: original, max, onEdit, onDone }: Choice & { onDone(taken: File[]): void }) {
  const [chosen, setChosen] = useState(original)
  const [taken, setTaken] = useState(() => chosen.slice(0, max))
  const addresses = useAddresses(chosen)
  const isFull = taken.length === max

  const toggle = (file: File) => setTaken(taken.includes(file) ? taken.filter((other) => other !== file) : [...taken, file])
  const edit = async (file: File, address: string) => {
    if (!file.type.startsWith('image/')) return onEdit?.(await copyToTempFolder(file, file.name))
    const part = await showCrop(address)
    if (!part) return
    const cropped = new File([part], file.name.replace(/(\.[^.]*)?$/, '.jpg'), { type: part.type })
    const replace = (files: File[]) => files.map((other) => (other === file ? cropped : other))
    setChosen(replace)
    setTaken(replace)
  }

  return (
    <>
      <ScreenTitleBar title={`已选 ${taken.length}/${max}`} onBack={() => onDone([])} />
      {chosen.length > max && <p className={styles.hint}>最多选择 {max} 项，点按可更换</p>}
      <ul className={styles.grid}>
        {chosen.map((file, index) => {
          const number = taken.indexOf(file) + 1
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
        <button type="button" className={screenStyles.main} disabled={taken.length === 0} onClick={() => onDone(taken)}>
          确定
        </button>
      </footer>
    </>
  )
}

export const showChoiceGrid = (choice: Choice) =>
  showScreen<File[]>('选择图片', [], (close) => <ChoiceGrid {...choice} onDone={close} />, {
    isNonModal: Boolean(choice.onEdit), // because `onEdit` may show a toast
  })
