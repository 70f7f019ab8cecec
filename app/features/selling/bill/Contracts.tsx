import { observer } from 'mobx-react-lite'
import DeleteIcon from '~icons/ph/trash'
import { TapButton } from '../../../ui/buttons/TapButton'
import { buildTitle } from '../../../ui/forms/buildTitle'
import { UploadedPhotos } from '../../../ui/media/UploadedPhotos'
import styles from './Contracts.module.css'
import type { ContractGroup } from './MembershipSale'
import type { SalePhotos } from './SalePhotos'

interface ContractsProps {
  title: string
  must: boolean
  contracts: ContractGroup[]
  files: SalePhotos
  onAddGroup: () => Promise<void>
}

/** Photos of the contract and related documents, in groups. */
export const Contracts = observer(function Contracts({ title, must, contracts, files, onAddGroup }: ContractsProps) {
  return (
    <>
      <div className={styles.head}>
        {buildTitle(title, { hasStar: must, top: 0, bottom: 0 })}
        <TapButton className={styles.add} onTap={onAddGroup}>
          新建分组
        </TapButton>
      </div>
      {contracts.map((contract) => (
        <section key={String(contract.group.key)} className={styles.group} aria-label={contract.group.value ?? ''}>
          <header>
            {contract.group.value}
            <button
              type="button"
              aria-label={`删除${contract.group.value}`}
              onClick={() => contracts.splice(contracts.indexOf(contract), 1)}
            >
              <DeleteIcon />
            </button>
          </header>
          <div className={styles.photos}>
            <UploadedPhotos photos={files.ofContract(contract)} addText="添加图片" onAdd={() => files.addToContract(contract)} />
          </div>
        </section>
      ))}
    </>
  )
})
