import { observer } from 'mobx-react-lite'
import SettingsIcon from '~icons/ph/gear-six'
import { pushNamed } from '../../../../core/pages/navigator'
import { BackButton } from '../../../../ui/buttons/BackButton'
import { CustomButton } from '../../../../ui/buttons/CustomButton'
import { QLYNetworkImage } from '../../../../ui/images/QLYNetworkImage'
import { TryAgainLine } from '../../../../ui/lists/TryAgainLine'
import type { DigitalHumanMineController } from '../DigitalHumanMineController'
import styles from './AccountHead.module.css'
import { Shortcuts } from './Shortcuts'

/** The user's account in the studio, with the remaining uses of each service. */
export const AccountHead = observer(function AccountHead({ controller }: { controller: DigitalHumanMineController }) {
  const user = controller.account.value
  const { value: remainingUses, isLoaded } = controller.equity
  const openAccount = () => void pushNamed('/accountCenter', { args: user ?? undefined })
  const counters = [
    { label: '分身克隆', count: remainingUses?.figureCloneCount, unit: remainingUses?.figureCloneUnitName },
    { label: '音色克隆', count: remainingUses?.voiceCloneCount, unit: remainingUses?.voiceCloneUnitName },
    { label: '创作视频', count: remainingUses?.videoCount, unit: remainingUses?.videoCountUnitName },
    { label: '文案助手', count: remainingUses?.textCount, unit: remainingUses?.textCountUnitName },
  ]
  return (
    <div className={styles.head}>
      <header className={styles.user}>
        <BackButton />
        <button type="button" className={styles.face} aria-label="账号中心" onClick={openAccount}>
          <QLYNetworkImage url={user?.avatar} width={52} height={52} shape="circle" isHeadImg />
        </button>
        <div className={styles.name}>
          <strong>{user?.nickName}</strong>
          <span>ID: {user?.accountNo}</span>
        </div>
        <button type="button" className={styles.settings} aria-label="账号设置" onClick={openAccount}>
          <SettingsIcon />
        </button>
      </header>
      <TryAgainLine source={controller.account} />
      <dl className={styles.counters}>
        {counters.map(({ label, count, unit }) => (
          <div key={label}>
            <dt>{label}</dt>
            <dd>
              <b>{count ?? (isLoaded ? '0' : '--')}</b>
              {unit}
            </dd>
          </div>
        ))}
      </dl>
      <TryAgainLine source={controller.equity} />
      <section className={styles.membership} aria-label="会员">
        <div>
          <strong>{user?.vipTypeName}</strong>
          <span>{user?.hintText}</span>
        </div>
        <CustomButton text="会员中心" className={styles.join} onTap={() => void pushNamed('/digitalHumanVip')} />
      </section>
      <Shortcuts controller={controller} />
    </div>
  )
})
