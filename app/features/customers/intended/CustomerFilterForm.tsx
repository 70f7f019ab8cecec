import { observer } from 'mobx-react-lite'
import { buildTimeRange } from '../../../ui/dates/buildTimeRange'
import { buildTextField } from '../../../ui/forms/buildTextField'
import { buildTitle } from '../../../ui/forms/buildTitle'
import { chooseTypeLevel } from '../shared/chooseTypeLevel'
import { queryScopes } from '../shared/queryScopes'
import { userTypeList } from '../shared/TypeLevel'
import type { CustomerFilter } from './CustomerFilter'
import styles from './CustomerFilterForm.module.css'

interface CustomerFilterFormProps {
  filter: CustomerFilter
  onChooseLevel: () => void
}

export const CustomerFilterForm = observer(function CustomerFilterForm({ filter, onChooseLevel }: CustomerFilterFormProps) {
  const chooseUserType = async () => {
    const userType = await chooseTypeLevel(userTypeList)
    if (userType) filter.userType = userType.name ?? ''
  }
  return (
    <div className={styles.form}>
      {buildTitle('意向级别', { hasStar: false })}
      {buildTextField('请选择意向级别', { value: filter.typeLevel?.name ?? '', onTap: onChooseLevel })}
      {buildTitle('用户类型', { hasStar: false })}
      {buildTextField('请选择用户类型', { value: filter.userType, onTap: chooseUserType })}
      {buildTitle('录入时间', { hasStar: false })}
      {buildTimeRange(filter)}
      {buildTitle('查看范围', { hasStar: false })}
      <div className={styles.scopes}>
        {Object.entries(queryScopes).map(([name, scope]) => (
          <button key={scope} type="button" aria-pressed={scope === filter.queryScope} onClick={() => (filter.queryScope = scope)}>
            {name}
          </button>
        ))}
      </div>
    </div>
  )
})
