import { observer } from 'mobx-react-lite'
import { useRef } from 'react'
import { BasePage } from '../../core/pages/BasePage'
import { useController } from '../../core/pages/NavigatorView'
import type { AiToolsEntity } from '../../records/aiTools'
import { QLYNetworkImage } from '../../ui/images/QLYNetworkImage'
import { DataPlaceholder } from '../../ui/lists/DataPlaceholder'
import { AiToolsController } from './AiToolsController'
import styles from './AiToolsPage.module.css'

const [titleHeight, rowHeight, toolsInRow] = [34, 75, 3]

/** The scroll position of a category's tools, in pixels. */
const offsetOf = (categories: AiToolsEntity[], index: number) =>
  categories
    .slice(0, index)
    .reduce((sum, { toolBoxList }) => sum + (toolBoxList ? titleHeight + rowHeight * Math.ceil(toolBoxList.length / toolsInRow) : 0), 0)

/** Categories at the left, tools at the right. Choosing a category scrolls to its tools. */
export const AiToolsPage = observer(function AiToolsPage() {
  const controller = useController(AiToolsController)
  const { selected, openTool } = controller
  const categories = controller.categories.value ?? []
  const tools = useRef<HTMLDivElement>(null)
  const choose = (index: number) => {
    if (index === selected) return
    controller.selected = index
    tools.current!.scrollTo({ top: offsetOf(categories, index) })
  }
  return (
    <BasePage title="法律工具">
      {categories.length === 0 ? (
        <DataPlaceholder source={controller.categories} />
      ) : (
        <div className={styles.page}>
          <nav className={styles.categories}>
            {categories.map(({ id, categoryName }, index) => (
              <button key={id} type="button" aria-current={index === selected || undefined} onClick={() => choose(index)}>
                {categoryName}
              </button>
            ))}
          </nav>
          <div ref={tools} className={styles.tools}>
            {categories.map(({ id, categoryName, toolBoxList }) => (
              <section key={id}>
                <h2>{categoryName}</h2>
                {toolBoxList?.map((tool) => (
                  <button key={tool.id} type="button" onClick={() => openTool(tool)}>
                    <QLYNetworkImage url={tool.icon} width={44} height={44} shape="circle" />
                    <span>{tool.name}</span>
                  </button>
                ))}
              </section>
            ))}
          </div>
        </div>
      )}
    </BasePage>
  )
})
