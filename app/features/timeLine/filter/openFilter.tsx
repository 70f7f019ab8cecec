import { observer } from 'mobx-react-lite'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { bind } from '../../../ui/fields/bind'
import { buildTextField } from '../../../ui/forms/buildTextField'
import { buildTitle } from '../../../ui/forms/buildTitle'
import { NoDataWidget } from '../../../ui/lists/NoDataWidget'
import { showDrawer } from '../../../ui/sheets/showDrawer'
import { Tree } from '../../../ui/tree/Tree'
import type { TimeLineController } from '../TimeLineController'
import styles from './openFilter.module.css'

/** Slides the filter in once the groups are there. What is chosen stays, and counts from the next time the list is read. */
export async function openFilter(controller: TimeLineController) {
  if (!(await controller.getTimeLineGroupTree()) || !controller.isOnTop) return
  showDrawer('筛选', (close) => <Filter controller={controller} onLeave={close} />, { width: 295 })
}

const Filter = observer(function Filter({ controller, onLeave }: { controller: TimeLineController; onLeave: () => void }) {
  const { filter, groups, chooseType, chooseStart, chooseEnd, chooseGroup, reset, search } = controller
  const find = () => {
    onLeave()
    void search()
  }
  return (
    <>
      <div className={styles.fields}>
        {buildTitle('关键字', { hasStar: false })}
        {buildTextField('请输入名称', { ...bind(filter, 'name'), clears: true })}
        {buildTitle('选择类型', { hasStar: false })}
        {buildTextField('请选择类型', { value: filter.type?.name ?? '', onTap: chooseType })}
        {buildTitle('发布时间', { hasStar: false })}
        <div className={styles.days}>
          {buildTextField('开始时间', { value: filter.startTime, onTap: chooseStart, hasJianTou: false })}
          {buildTextField('结束时间', { value: filter.endTime, onTap: chooseEnd, hasJianTou: false })}
        </div>
        {buildTitle('选择分组', { hasStar: false })}
      </div>
      <div className={styles.groups}>
        {groups.length > 0 ? (
          <Tree label="选择分组" items={groups} textOf={({ name }) => name} chosen={filter.group?.id ?? null} onChoose={chooseGroup} />
        ) : (
          <NoDataWidget />
        )}
      </div>
      <footer className={styles.bottom}>
        <CustomButton text="重置" kind="outline" onTap={reset} />
        <CustomButton text="确定" onTap={find} />
      </footer>
    </>
  )
})
