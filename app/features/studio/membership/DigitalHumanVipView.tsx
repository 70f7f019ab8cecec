import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { domains } from '../../../core/requests/domains'
import type { DigitalHumanVipGoodsList } from '../../../records/digitalHumanAccount'
import { decimalText } from '../../../records/mapping'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { DataPlaceholder } from '../../../ui/lists/DataPlaceholder'
import { Agreements } from '../shared/Agreements'
import { DigitalHumanVipController } from './DigitalHumanVipController'
import styles from './DigitalHumanVipView.module.css'

interface PackageProps {
  goods: DigitalHumanVipGoodsList
  isChosen: boolean
  onChoose: () => void
}

const Package = ({ goods, isChosen, onChoose }: PackageProps) => (
  <button type="button" className={styles.package} aria-pressed={isChosen} onClick={onChoose}>
    {goods.cornerMark && <span className={styles.corner}>{goods.cornerMark}</span>}
    <strong>{goods.name}</strong>
    <span>（限时特惠）</span>
    <span className={styles.price}>
      ¥<b>{goods.price === null ? '' : decimalText(goods.price)}</b>
    </span>
    <span>可获得{goods.points}点</span>
  </button>
)

const Benefits = ({ goods: { equityList, benefitList } }: { goods: DigitalHumanVipGoodsList }) => {
  const posters = benefitList?.filter(({ poster }) => poster) ?? []
  return (
    <>
      <ul className={styles.equities}>
        {equityList?.map(({ id, icon, name, description }) => (
          <li key={String(id)}>
            <QLYNetworkImage url={icon} width={48} height={48} shape="circle" isHeadImg />
            <strong>{name}</strong>
            {description}
          </li>
        ))}
      </ul>
      {posters.length > 0 && (
        <section className={styles.benefits}>
          <h3>
            尊享会员福利
            <span>{benefitList!.length}大福利让您轻松畅玩～</span>
          </h3>
          {posters.map(({ id, name, poster }) => (
            <QLYNetworkImage key={String(id)} url={poster} width="100%" borderRadius={8} className={styles.poster} alt={name ?? ''} />
          ))}
        </section>
      )}
    </>
  )
}

export const DigitalHumanVipView = observer(function DigitalHumanVipView() {
  const controller = useController(DigitalHumanVipController)
  const { cards, goodsList, selectedGoods, addHumanVipOrder } = controller
  const bottom = (
    <div className={styles.bottom}>
      <CustomButton text={`立即支付${decimalText(selectedGoods?.price ?? 0)}元开通`} className={styles.buy} onTap={addHumanVipOrder} />
      <Agreements
        pages={[
          ['《会员说明》', domains.rechargeNoticeUrl],
          ['《支付协议》', domains.paymentAgreementUrl],
        ]}
      />
    </div>
  )
  return (
    <BasePage title="会员中心" background="#14151d" barBackground="#14151d">
      <div className={styles.page} data-ground="dark">
        {goodsList.length === 0 && <DataPlaceholder source={cards} />}
        <div className={styles.content} hidden={goodsList.length === 0}>
          <h2>充值套餐</h2>
          <div className={styles.packages}>
            {goodsList.map((goods) => (
              <Package
                key={String(goods.id)}
                goods={goods}
                isChosen={goods === selectedGoods}
                onChoose={() => {
                  controller.selectedGoods = goods
                }}
              />
            ))}
          </div>
          <h2>会员权益</h2>
          {selectedGoods && <Benefits goods={selectedGoods} />}
        </div>
        {goodsList.length > 0 && bottom}
      </div>
    </BasePage>
  )
})
