import { buildTitle } from '../../../ui/forms/buildTitle'
import type { ValuesOf } from '../../../ui/forms/Field'
import { choice, field, hiddenField, period } from '../../../ui/forms/fields'
import type { CustomerConfig } from '../shared/CustomerConfig'
import { chooseTypeLevel } from '../shared/chooseTypeLevel'
import { queryScopes } from '../shared/queryScopes'
import { type TypeLevel, userTypeList } from '../shared/TypeLevel'
import styles from './CustomerFilter.module.css'

interface SortType {
  name: string
  orderByType: number
}

export const sortTypeList: SortType[] = [
  { name: '创建时间正序', orderByType: 1 },
  { name: '创建时间倒序', orderByType: 2 },
  { name: '意向级别正序', orderByType: 3 },
  { name: '意向级别倒序', orderByType: 4 },
]

const nameDisplay = { show: ({ name }: TypeLevel) => name }

/** The filter and the order of the customer list. */
export const createCustomerFilter = (config: CustomerConfig) => ({
  typeLevel: choice('意向级别', () => config.choose('intentionLevelOptions'), nameDisplay),
  userType: choice('用户类型', () => chooseTypeLevel(userTypeList), nameDisplay),
  entered: period('录入时间'),
  queryScope: field({
    title: '查看范围',
    empty: queryScopes.只看我的,
    draw: ({ title, value, change }) => (
      <>
        {buildTitle(title, { hasStar: false })}
        <div className={styles.scopes}>
          {Object.entries(queryScopes).map(([name, scope]) => (
            <button key={scope} type="button" aria-pressed={scope === value} onClick={() => change(scope)}>
              {name}
            </button>
          ))}
        </div>
      </>
    ),
  }),
  sortType: hiddenField<SortType | null>(null),
})
export type CustomerFilter = ValuesOf<ReturnType<typeof createCustomerFilter>>

export const customerParams = ({ queryScope, typeLevel, userType, entered, sortType }: CustomerFilter) => ({
  queryScope,
  intentionLevel: typeLevel?.value ?? null,
  userType: userType?.name ?? '',
  beginTime: entered.from,
  endTime: entered.to,
  orderByType: sortType?.orderByType ?? null,
})
