import { observer } from 'mobx-react-lite'
import DeleteIcon from '~icons/ph/trash'
import { TapButton } from '../../../ui/buttons/TapButton'
import { FieldCard } from '../../../ui/forms/RowCard'
import { UploadedPhotos } from '../../../ui/media/UploadedPhotos'
import { useFaultyPlace } from './BillField'
import styles from './ContractCard.module.css'
import type { PartProps } from './PartProps'

/** Photos of the contract and what belongs to it, in groups. */
export const ContractCard = observer(function ContractCard({ controller, kind }: PartProps) {
  const { bill, files, choose } = controller
  const place = useFaultyPlace(controller, kind, 'contracts')
  return (
    <FieldCard>
      <div ref={place} className={styles.head}>
        合同资料
        <TapButton className={styles.add} onTap={choose.contractGroup}>
          新建分组
        </TapButton>
      </div>
      {bill.contracts.map((contract) => (
        <section key={String(contract.group.key)} className={styles.group} aria-label={contract.group.value ?? ''}>
          <header>
            {contract.group.value}
            <button
              type="button"
              aria-label={`删除${contract.group.value}`}
              onClick={() => bill.contracts.splice(bill.contracts.indexOf(contract), 1)}
            >
              <DeleteIcon />
            </button>
          </header>
          <div className={styles.photos}>
            <UploadedPhotos photos={files.ofContract(contract)} addText="添加图片" onAdd={() => files.addToContract(contract)} />
          </div>
        </section>
      ))}
    </FieldCard>
  )
})
