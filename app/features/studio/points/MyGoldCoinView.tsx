import { observer } from 'mobx-react-lite'
import ArrowIcon from '~icons/ph/caret-right-bold'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { pushNamed } from '../../../core/pages/navigator'
import { domains } from '../../../core/requests/domains'
import { decimalText } from '../../../records/mapping'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { bind } from '../../../ui/fields/bind'
import { CustomTextField } from '../../../ui/fields/CustomTextField'
import { DataPlaceholder } from '../../../ui/lists/DataPlaceholder'
import { TryAgainLine } from '../../../ui/lists/TryAgainLine'
import { Agreements } from '../shared/Agreements'
import { MyGoldCoinController } from './MyGoldCoinController'
import styles from './MyGoldCoinView.module.css'

const PointsGoods = observer(function PointsGoods({ controller }: { controller: MyGoldCoinController }) {
  const { selectedGoods } = controller
  const goodsList = controller.pointsGoods.value?.goodsList
  const choose = (goods: typeof selectedGoods) => () => {
    controller.selectedGoods = goods
  }
  return (
    <fieldset className={styles.goods} aria-label="充值点数">
      {goodsList?.map((goods) => (
        <button key={String(goods.id)} type="button" aria-pressed={goods === selectedGoods} onClick={choose(goods)}>
          <span className={styles.gift}>赠送{goods.givePoints ?? 0}点</span>
          <b>{goods.points ?? 0}点数</b>
          <span>¥{decimalText(goods.price ?? 0)}元</span>
        </button>
      ))}
      {goodsList && (
        <button type="button" aria-pressed={selectedGoods === 'free'} onClick={choose('free')}>
          <b>自定义充值</b>
        </button>
      )}
    </fieldset>
  )
})

const CustomAmount = observer(function CustomAmount({ controller }: { controller: MyGoldCoinController }) {
  return (
    <section className={styles.free}>
      <h2>自定义充值</h2>
      <CustomTextField
        filled
        height={48}
        {...bind(controller, 'amount')}
        allowed={/[\d.]/}
        maxLength={10}
        hintText="请输入充值金额"
        suffix="元"
        autoFocus
        className={styles.amount}
      />
      {controller.amount && (
        <p className={styles.won}>
          得<b>{controller.pointsForAmount}</b>点
        </p>
      )}
    </section>
  )
})

export const MyGoldCoinView = observer(function MyGoldCoinView() {
  const controller = useController(MyGoldCoinController)
  const { account, pointsGoods, selectedGoods, price } = controller
  const bottom = (
    <div className={styles.bottom}>
      <p>算力充值不支持退款</p>
      <CustomButton
        text={`立即充值  ¥${price === null ? '0' : decimalText(price)}`}
        className={styles.buy}
        onTap={controller.addPointsOrder}
      />
      <Agreements
        pages={[
          ['《充值须知》', domains.rechargeNoticeUrl],
          ['《支付协议》', domains.paymentAgreementUrl],
        ]}
      />
    </div>
  )
  return (
    <BasePage title="我的点数" bottom={bottom}>
      <header className={styles.balance}>
        <h2>我的点数</h2>
        <div>
          <b>{account.value ? (account.value.points ?? 0) : '--'}</b>
          <button type="button" onClick={() => void pushNamed('/goldCoinDetail')}>
            点数明细
            <ArrowIcon />
          </button>
        </div>
        <TryAgainLine source={account} />
      </header>
      <div className={styles.sheet}>
        <h2>充值点数</h2>
        {pointsGoods.value ? <PointsGoods controller={controller} /> : <DataPlaceholder source={pointsGoods} rows={3} />}
        {selectedGoods === 'free' && <CustomAmount controller={controller} />}
      </div>
    </BasePage>
  )
})
