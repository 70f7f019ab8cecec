import { observer } from 'mobx-react-lite'
import { pushNamed } from '../../../../core/pages/navigator'
import type { DigitalHumanListRecords, FigureListRecords, VoiceListRecords } from '../../../../records/digitalHuman'
import { removeDuplicates } from '../../../../ui/lists/removeDuplicates'
import { showActionSheet } from '../../../../ui/sheets/showActionSheet'
import type { DigitalHumanMineController } from '../DigitalHumanMineController'
import { deleteWork, type EditableWork, renameWork } from './operations'
import { showFinishedVideo } from './showFinishedVideo'
import { showVideoMenu } from './showVideoMenu'
import { VideoCard } from './VideoCard'
import { VoiceCard } from './VoiceCard'
import styles from './WorkCards.module.css'

const isFinished = ({ mergeStatus }: DigitalHumanListRecords) => mergeStatus === null || ![0, 1, 3].includes(mergeStatus)

interface CardsProps {
  controller: DigitalHumanMineController
}

const Videos = observer(function Videos({ controller }: CardsProps) {
  const workList = controller.workLists.video
  return removeDuplicates(workList.list.rows as DigitalHumanListRecords[], ({ id }) => id ?? 0).map((video) => {
    const work: EditableWork = { kind: 'video', workList, id: video.id, name: video.name }
    const actions = { rename: () => renameWork(controller, work), remove: () => deleteWork(controller, work) }
    return (
      <VideoCard
        key={String(video.id)}
        {...video}
        cover={video.videoCover}
        videoUrl={video.videoUrl}
        serviceName={video.platformServiceName}
        onPlay={() => showFinishedVideo(video.videoUrl)}
        onMore={() => showVideoMenu(video.name ?? '', isFinished(video) ? video.videoUrl : null, actions)}
      />
    )
  })
})

const DigitalHumans = observer(function DigitalHumans({ controller }: CardsProps) {
  const workList = controller.workLists.figure
  return removeDuplicates(workList.list.rows as FigureListRecords[], ({ id }) => id ?? 0).map((figure) => {
    const work: EditableWork = { kind: 'figure', workList, id: figure.id, name: figure.name, sex: figure.sex }
    const actions = {
      use: () => void pushNamed('/createDigitalHuman', { args: { figure } }),
      rename: () => renameWork(controller, work),
      remove: () => deleteWork(controller, work),
    }
    return (
      <VideoCard
        key={String(figure.id)}
        name={figure.name}
        createTime={figure.createTime}
        cover={figure.videoCover}
        videoUrl={figure.videoSourceUrl}
        serviceName={figure.platformServiceName}
        onPlay={() => showFinishedVideo(figure.videoSourceUrl)}
        onMore={() => showVideoMenu(figure.name ?? '', null, actions)}
      />
    )
  })
})

const Voices = observer(function Voices({ controller }: CardsProps) {
  const workList = controller.workLists.voice
  return removeDuplicates(workList.list.rows as VoiceListRecords[], ({ id }) => id ?? 0).map((voice) => {
    const work: EditableWork = { kind: 'voice', workList, id: voice.id, name: voice.voiceName, sex: voice.sex }
    const showMenu = async () => {
      const choice = await showActionSheet({ rename: '重命名', remove: '删除' }, { label: `${voice.voiceName ?? ''}的操作` })
      if (choice === 'rename') await renameWork(controller, work)
      if (choice === 'remove') await deleteWork(controller, work)
    }
    return <VoiceCard key={String(voice.id)} voice={voice} playback={controller.playback} onMore={showMenu} />
  })
})

const cardsByKind = { video: Videos, figure: DigitalHumans, voice: Voices }

/** The user's works of the selected kind, in two columns. */
export const WorkCards = observer(function WorkCards({ controller }: CardsProps) {
  const Cards = cardsByKind[controller.selectedKind]
  return (
    <div className={styles.cards}>
      <Cards controller={controller} />
    </div>
  )
})
