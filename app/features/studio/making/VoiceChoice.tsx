import { observer } from 'mobx-react-lite'
import type { VoiceListRecords } from '../../../records/digitalHuman'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { NoDataLine } from '../../../ui/lists/NoDataLine'
import { NoDataWidget } from '../../../ui/lists/NoDataWidget'
import { Skeleton } from '../../../ui/lists/Skeleton'
import { TryAgain } from '../../../ui/lists/TryAgain'
import { useAutoLoad } from '../../../ui/lists/useAutoLoad'
import { TabBar } from '../../../ui/tabs/TabBar'
import { AddLink } from '../shared/AddLink'
import { ServiceTag } from '../shared/ServiceTag'
import { PlayButton } from '../sound/PlayButton'
import type { AvailableVoices } from './AvailableVoices'
import styles from './VoiceChoice.module.css'

const sources = ['我的音色', '公共音色']

interface ChoiceProps {
  voices: AvailableVoices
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
      <PlayButton playback={voices.playback} soundId={voice.id} url={voice.voiceSourceUrl} name={name} />
    </div>
  )
})

const Voices = observer(function Voices(choice: ChoiceProps) {
  const { list } = choice.voices
  const { rows, status, failure, isLoaded, hasMore, reload, loadMore } = list
  useAutoLoad(list)
  if (rows.length === 0) {
    if (status === 'reloadFailed') return <TryAgain onTap={reload} reason={failure} />
    return isLoaded ? <NoDataWidget /> : <Skeleton rows={2} />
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
