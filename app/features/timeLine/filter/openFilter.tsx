import { observer } from 'mobx-react-lite'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { buildTitle } from '../../../ui/forms/buildTitle'
import { FormRows } from '../../../ui/forms/FormRows'
import { NoDataWidget } from '../../../ui/lists/NoDataWidget'
import { showDrawer } from '../../../ui/sheets/showDrawer'
import { Tree } from '../../../ui/tree/Tree'
import type { TimeLineController } from '../TimeLineController'
import styles from './openFilter.module.css'

/** Opens the filter once the groups have loaded. Changes are kept when the filter closes, and apply from the next reload of the list. */
export async function openFilter(controller: TimeLineController) {
  if (!(await controller.groupTree.load()) || !controller.isOnTop) return
  showDrawer('筛选', (close) => <Filter controller={controller} onLeave={close} />, { width: 295 })
}

const Filter = observer(function Filter({ controller, onLeave }: { controller: TimeLineController; onLeave: () => void }) {
  const { filter, groups, posts } = controller
  const { group } = filter.values
  const applyFilter = () => {
    onLeave()
    void posts.search()
  }
  return (
    <>
      <div className={styles.fields}>
        <FormRows form={filter} />
        {buildTitle('选择分组', { hasStar: false })}
      </div>
      <div className={styles.groups}>
        {groups.length > 0 ? (
          <Tree
            label="选择分组"
            items={groups}
            textOf={({ name }) => name}
            chosen={group?.id ?? null}
            onChoose={(chosen) => filter.set('group', chosen)}
          />
        ) : (
          <NoDataWidget />
        )}
      </div>
      <footer className={styles.bottom}>
        <CustomButton text="重置" kind="outline" onTap={posts.clearFilter} />
        <CustomButton text="确定" onTap={applyFilter} />
      </footer>
    </>
  )
})
