import { useEffect, useState } from 'react'
import { whileLoggedIn } from '../../core/account/loginSignal'
import { showTextToast } from '../../core/pages/toast'
import { QLYNetwork } from '../../core/requests/QLYNetwork'
import { type CityTreeChildren, CityTreeEntity } from '../../records/areas'
import { list } from '../../records/mapping'
import { Skeleton } from '../lists/Skeleton'
import { TryAgain } from '../lists/TryAgain'
import { Sheet } from '../sheets/Sheet'
import styles from './AddressSelector.module.css'

export interface Region {
  province: CityTreeEntity
  city: CityTreeChildren
}

interface AddressSelectorProps {
  onSelected: (region: Region) => void
  onLeave: () => void
}

/** Lets the user choose a province, then one of its cities. */
export function AddressSelector({ onSelected, onLeave }: AddressSelectorProps) {
  const [provinces, setProvinces] = useState<CityTreeEntity[] | null>(null)
  useEffect(() => void readProvinces().then(setProvinces), [])
  const tryAgain = async () => setProvinces(await readProvinces())

  return (
    <Sheet
      height="calc(100% - 135px)"
      label="选择地区"
      onLeave={onLeave}
      content={() => (provinces ? <RegionChoice provinces={provinces} onRetry={tryAgain} onSelected={onSelected} /> : <Skeleton />)}
    />
  )
}

async function readProvinces(): Promise<CityTreeEntity[]> {
  const request = QLYNetwork.request(list(CityTreeEntity), '/publicApi/selectData/areaTree', { method: 'post' })
  const { result, code, msg } = await whileLoggedIn(request)
  if (!result && code !== 0) showTextToast(msg || '获取失败')
  return result ?? []
}

interface RegionChoiceProps extends Pick<AddressSelectorProps, 'onSelected'> {
  /** Empty if loading failed. */
  provinces: CityTreeEntity[]
  onRetry: () => Promise<unknown>
}

/** Moves the focus to the selected tab, because the tapped province, which had the focus, is gone. */
const focusTab = (tab: HTMLElement | null) => tab?.focus()

function RegionChoice({ provinces, onRetry, onSelected }: RegionChoiceProps) {
  const [province, setProvince] = useState<CityTreeEntity | null>(null)
  const [isAtCities, setIsAtCities] = useState(false)
  const drawTab = (text: string, isForCities: boolean) => (
    <button
      type="button"
      role="tab"
      className={styles.tab}
      aria-selected={isAtCities === isForCities}
      ref={isAtCities === isForCities ? focusTab : undefined}
      onClick={() => setIsAtCities(isForCities)}
    >
      {text}
    </button>
  )
  return (
    <>
      <div className={styles.tabs} role="tablist">
        {drawTab(province ? (province.areaName ?? '') : '请选择', false)}
        {province && drawTab('请选择', true)}
      </div>
      {provinces.length === 0 && <TryAgain onTap={onRetry} />}
      {isAtCities ? (
        <Areas key="cities" areas={province!.children!} onTap={(city) => onSelected({ province: province!, city })} />
      ) : (
        <Areas
          key="provinces"
          areas={provinces}
          onTap={(chosenProvince) => {
            if (!chosenProvince.children) return
            setProvince(chosenProvince)
            setIsAtCities(true)
          }}
        />
      )}
    </>
  )
}

function Areas<Area extends { areaName: string | null }>({ areas, onTap }: { areas: Area[]; onTap: (area: Area) => void }) {
  return (
    <ul className={styles.areas}>
      {areas.map((area, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the list never changes
        <li key={index}>
          <button type="button" className={styles.area} onClick={() => onTap(area)}>
            {area.areaName}
          </button>
        </li>
      ))}
    </ul>
  )
}
