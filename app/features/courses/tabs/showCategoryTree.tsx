import type { CourseCategoryItemEntity } from '../../../records/courses'
import { NoDataWidget } from '../../../ui/lists/NoDataWidget'
import { showFilterDrawer } from '../../../ui/sheets/showFilterDrawer'
import { Tree } from '../../../ui/tree/Tree'
import { CategoryChoice } from './CategoryChoice'
import type { CourseController } from './CourseController'

const textOf = ({ categoryName, courseCount }: CourseCategoryItemEntity) => `${categoryName ?? ''}（${courseCount ?? 0}）`

/** Lets the user filter the courses by a category of any depth. */
export async function showCategoryTree(controller: CourseController) {
  const tree = await controller.getCategoryTree()
  if (!tree) return
  const choice = new CategoryChoice(controller, tree)
  const buildTree = () =>
    tree.length ? (
      <Tree
        label="课程分类"
        items={tree}
        textOf={textOf}
        chosen={choice.category?.id ?? null}
        onChoose={(category) => (choice.category = category)}
      />
    ) : (
      <NoDataWidget />
    )
  showFilterDrawer(choice, buildTree, { side: 'right', sure: '确定' })
}
