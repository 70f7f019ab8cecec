/*
 * Shows who a group member is, how clients rate them and what clients wrote. The controller
 * derives the title and the average, and its remote rating feeds the average, the three scores and
 * the comments. Until that rating has a value, the figures read "--" and a placeholder bound to
 * the same source stands where the comments go.
 */
import { observer } from 'mobx-react-lite'
import { timeText } from '../../../../core/helpers/timeText'
import { BasePage } from '../../../../core/pages/BasePage'
import { useController } from '../../../../core/pages/NavigatorView'
import { QLYNetworkImage } from '../../../../ui/images/QLYNetworkImage'
import { DataPlaceholder } from '../../../../ui/lists/DataPlaceholder'
import { ImUserDetailController } from './ImUserDetailController'
import styles from './ImUserDetailPage.module.css'

/** A member of a group, with scores and comments from users. */
export const ImUserDetailPage = observer(function ImUserDetailPage() {
  const { args: member, title, hasBottomBar, rating, avgScore, percent } = useController(ImUserDetailController)
  // Also true if the page was opened without a member. It hides the average and the three scores,
  // but not the comments.
  const isRated = member?.userType !== '1'
  // The labels double as React keys, so they must differ. A score missing from a loaded rating is
  // drawn as 100%, while before loading all three are "--".
  const scores = [
    { label: '服务态度', score: rating.value?.scoreFw },
    { label: '响应速度', score: rating.value?.scoreXy },
    { label: '专业程度', score: rating.value?.scoreZy },
  ]
  // Without a bottom bar, false is passed as bottom. The comments depend on the rating as a whole:
  // one without a list gives an empty list, not the placeholder.
  return (
    <BasePage title={title} background="white" bottom={hasBottomBar && <div className={styles.bottomBar} />}>
      <div className={styles.whole}>
        <header className={styles.header}>
          <QLYNetworkImage className={styles.face} url={member?.avatar} isHeadImg fit="fill" width={60.5} height={60.5} borderRadius={5} />
          <div className={styles.names}>
            <strong>{member?.nickname}</strong>
            <span className={styles.role}>{title}</span>
          </div>
          {isRated && (
            <div className={styles.average}>
              <strong>{percent(avgScore)}</strong>
              综合好评率
            </div>
          )}
        </header>
        {isRated && (
          <dl className={styles.scores}>
            {scores.map(({ label, score }) => (
              <div key={label}>
                <dt>{label}</dt>
                <dd>{percent(score)}</dd>
              </div>
            ))}
          </dl>
        )}
        {rating.value ? (
          <ul className={styles.comments}>
            {rating.value.list?.map(({ userNickname, createTime, content }, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: the comments never change
              <li key={index}>
                <strong>{userNickname}</strong>
                <time>{timeText(createTime)}</time>
                <p>{content}</p>
              </li>
            ))}
          </ul>
        ) : (
          <DataPlaceholder source={rating} />
        )}
      </div>
    </BasePage>
  )
})
