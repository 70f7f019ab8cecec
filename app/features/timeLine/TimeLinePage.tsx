import FilterIcon from '~icons/ph/funnel'
import { BasePage } from '../../core/pages/BasePage'
import { useController } from '../../core/pages/NavigatorView'
import { TitleButton } from '../../ui/buttons/TitleButton'
import { RefreshableList } from '../../ui/lists/RefreshableList'
import { openFilter } from './filter/openFilter'
import { PostCard } from './post/PostCard'
import { TimeLineController } from './TimeLineController'

/** Posts that the staff can share in WeChat. */
export function TimeLinePage() {
  const controller = useController(TimeLineController)
  return (
    <BasePage title="朋友圈列表" right={<TitleButton label="筛选" icon={<FilterIcon />} onTap={() => void openFilter(controller)} />}>
      <RefreshableList list={controller.posts.shownList} rowKey={({ id }) => id ?? ''} row={(post) => <PostCard post={post} />} />
    </BasePage>
  )
}
