import type { HumanModelEntity } from '../../../records/digitalHuman'
import { TapButton } from '../../../ui/buttons/TapButton'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import styles from './AssistantTile.module.css'

interface AssistantTileProps {
  assistant: HumanModelEntity
  onOpen: (assistant: HumanModelEntity) => Promise<void>
}

export const AssistantTile = ({ assistant, onOpen }: AssistantTileProps) => (
  <TapButton className={styles.tile} onTap={() => onOpen(assistant)}>
    <QLYNetworkImage url={assistant.icon} width={40} height={40} borderRadius={8} />
    <span className={styles.texts}>
      <strong>{assistant.title}</strong>
      <span>{assistant.subTitle}</span>
    </span>
    {assistant.isVip === 1 && <span className={styles.badge}>会员</span>}
  </TapButton>
)
