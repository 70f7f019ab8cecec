import { observer } from 'mobx-react-lite'
import { useController } from '../../../core/pages/NavigatorView'
import { publicFileUrl } from '../../../services/files/fileHosts'
import { BackButton } from '../../../ui/buttons/BackButton'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { AssistantTile } from './AssistantTile'
import { DigitalHumanHomeController } from './DigitalHumanHomeController'
import styles from './DigitalHumanHomeView.module.css'

export const DigitalHumanHomeView = observer(function DigitalHumanHomeView() {
  const { assistants, createVideo, openAssistant } = useController(DigitalHumanHomeController)
  const header = (
    <div className={styles.head}>
      <h1>
        快速创建我的
        <em>数字人</em>
      </h1>
      <CustomButton text="创建数字人视频" onTap={createVideo} />
      <h2>数字人助手</h2>
    </div>
  )
  return (
    <div className={styles.home} data-ground="dark">
      <QLYNetworkImage url={publicFileUrl('brn/static/images/ai/index_bg.jpg')} width="100%" missing={null} className={styles.backdrop} />
      <RefreshableList list={assistants} header={header} empty={null}>
        <div className={styles.assistants}>
          {assistants.rows.map((assistant) => (
            <AssistantTile key={String(assistant.id)} assistant={assistant} onOpen={openAssistant} />
          ))}
        </div>
      </RefreshableList>
      <BackButton className={styles.back} />
    </div>
  )
})
