import { observer } from 'mobx-react-lite'
import type { VoiceListRecords } from '../../../records/digitalHuman'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { NoDataLine } from '../../../ui/lists/NoDataLine'
import { NoDataWidget } from '../../../ui/lists/NoDataWidget'
import { TryAgain } from '../../../ui/lists/TryAgain'
import { useReading } from '../../../ui/lists/useReading'
import { Waiting } from '../../../ui/lists/Waiting'
import { TabBar } from '../../../ui/tabs/TabBar'
import { AddLink } from '../shared/AddLink'
import { ServiceTag } from '../shared/ServiceTag'
import { PlayMark } from '../sound/PlayMark'
import styles from './VoiceChoice.module.css'
import type { VoiceOffer } from './VoiceOffer'

const sources = ['我的音色', '公共音色']

interface ChoiceProps {
  voices: VoiceOffer
  chosen: VoiceListRecords | null
  onChoose: (voice: VoiceListRecords) => void
}

const Voice = observer(function Voice({ voices, chosen, onChoose, voice }: ChoiceProps & { voice: VoiceListRecords }) {
  const name = voice.voiceName ?? ''
  const isChosen = voice.id === chosen?.id
  return (
    <div className={styles.voice} data-chosen={isChosen || undefined}>
      <input type="radio" className={styles.choose} aria-label={name} checked={isChosen} onChange={() => onChoose(voice)} />
      <ServiceTag name={voice.platformServiceName} />
      <b>{name}</b>
      <PlayMark playback={voices.playback} whose={voice.id} url={voice.voiceSourceUrl} name={name} />
    </div>
  )
})

const Voices = observer(function Voices(choice: ChoiceProps) {
  const { list } = choice.voices
  const { rows, status, failure, isLoaded, hasMore, reload, loadMore } = list
  useReading(list)
  if (rows.length === 0) {
    if (status === 'reloadFailed') return <TryAgain onTap={reload} reason={failure} />
    return isLoaded ? <NoDataWidget /> : <Waiting rows={2} />
  }
  return (
    <>
      <div className={styles.voices} role="radiogroup" aria-label="音色">
        {rows.map((voice) => (
          <Voice key={String(voice.id)} {...choice} voice={voice} />
        ))}
      </div>
      {hasMore ? <CustomButton text="更多音色" kind="plain" onTap={loadMore} /> : <NoDataLine />}
    </>
  )
})

/** Lets the user choose the voice for the text. */
export const VoiceChoice = observer(function VoiceChoice(choice: ChoiceProps) {
  const { source, select, add } = choice.voices
  return (
    <section className={styles.choice}>
      <header>
        <TabBar scrolls tabs={sources} index={source} onChange={select} className={styles.sources} />
        <AddLink text="添加音色" onTap={add} />
      </header>
      <Voices {...choice} />
    </section>
  )
})
