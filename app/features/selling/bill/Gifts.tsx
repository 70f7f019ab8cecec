import { observer } from 'mobx-react-lite'
import { Radio } from '../../../ui/fields/Radio'
import { buildTitle } from '../../../ui/forms/buildTitle'
import styles from './Gifts.module.css'
import type { SalePartProps } from './SalePartProps'

const giveTypes = { 1: '赠送本人', 2: '赠送他人' }

/** The free gifts for the package and the amount. */
export const Gifts = observer(function Gifts({ controller, kind }: SalePartProps) {
  const { sale, giftsOf, form } = controller
  const gifts = giftsOf(kind)
  if (!gifts.length) return null
  return (
    <>
      <div className={styles.head}>
        {buildTitle('赠送套餐', { hasStar: false })}
        <button type="button" onClick={() => form.set(`${kind}Gifts`, false)}>
          删除
        </button>
      </div>
      <ul className={styles.gifts}>
        {gifts.map(({ goodsName, quantity }, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the list never changes
          <li key={index}>
            {goodsName}
            <small>数量x{quantity}</small>
          </li>
        ))}
      </ul>
      {buildTitle('赠送类型', { hasStar: false })}
      <div className={styles.types}>
        {Object.entries(giveTypes).map(([id, name]) => (
          <Radio
            key={id}
            name={`${kind}GiveType`}
            checked={sale[`${kind}GiveType`] === id}
            onChange={() => form.set(`${kind}GiveType`, id)}
          >
            {name}
          </Radio>
        ))}
      </div>
    </>
  )
})
