import CopyIcon from '~icons/ph/copy'
import PhoneIcon from '~icons/ph/phone-fill'
import type { ImUserDetail2Entity, ImUserDetail2RelationManagerList } from '../../../records/chatCustomers'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import styles from './CustomerCard.module.css'
import { copyPhone, dialOrShowError } from './phone'

/** A customer's name and phone number, and the staff who look after them. */
export function CustomerCard({ customer }: { customer: ImUserDetail2Entity | null }) {
  const managers = customer?.relationManagerList?.filter(({ name }) => name) ?? []
  return (
    <section className={styles.card}>
      <div className={styles.head}>
        <QLYNetworkImage url={customer?.avatar} isHeadImg shape="circle" width={62} height={62} className={styles.avatar} />
        <div className={styles.who}>
          <p className={styles.name}>
            <strong>{customer?.nickname}</strong>
            {customer?.userTypeInfo && <span>{customer.userTypeInfo}</span>}
          </p>
          {customer?.mobile && (
            <p className={styles.mobile}>
              <PhoneIcon />
              {customer.mobile}
            </p>
          )}
        </div>
        <CustomButton text="拨打电话" leftWidget={<PhoneIcon />} className={styles.call} onTap={() => dialOrShowError(customer?.mobile)} />
      </div>
      {managers.length > 0 && (
        <ul className={styles.managers}>
          {managers.map((manager, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: managers have no id
            <Manager key={index} manager={manager} />
          ))}
        </ul>
      )}
    </section>
  )
}

function Manager({ manager: { name, accountName, phone } }: { manager: ImUserDetail2RelationManagerList }) {
  return (
    <li>
      <span>{[name, accountName, phone].map((part) => part ?? '').join(' - ')}</span>
      <button type="button" aria-label={`复制${name}的手机号`} onClick={() => void copyPhone(phone)}>
        <CopyIcon />
      </button>
      <button type="button" aria-label={`拨打${name}的电话`} onClick={() => dialOrShowError(phone)}>
        <PhoneIcon />
      </button>
    </li>
  )
}
