import { observer } from 'mobx-react-lite'
import RecordsIcon from '~icons/ph/chat-circle-dots-fill'
import PicturesIcon from '~icons/ph/image-fill'
import SearchIcon from '~icons/ph/magnifying-glass'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { TitleTextButton } from '../../../ui/buttons/TitleTextButton'
import { buildHeight60Row } from '../../../ui/forms/buildHeight60Row'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { DataPlaceholder } from '../../../ui/lists/DataPlaceholder'
import { GroupManageController } from './GroupManageController'
import styles from './GroupManagePage.module.css'

/** The members of a service group by category. */
export const GroupManagePage = observer(function GroupManagePage() {
  const { categories, openRecords } = useController(GroupManageController)
  return (
    <BasePage title="群聊成员" right={<TitleTextButton text="聊天记录" onTap={openRecords} />}>
      {categories.value ? <Group /> : <DataPlaceholder source={categories} />}
    </BasePage>
  )
})

const Group = observer(function Group() {
  const { categories, remark, openRecords, openPictures, openMember, editRemark } = useController(GroupManageController)
  return (
    <>
      <div className={styles.tools}>
        <button type="button" className={styles.search} onClick={openRecords}>
          <SearchIcon />
          搜索聊天记录
        </button>
        <div className={styles.entries}>
          <button type="button" className={styles.entry} onClick={openRecords}>
            <RecordsIcon />
            聊天记录
          </button>
          <button type="button" className={styles.entry} onClick={openPictures}>
            <PicturesIcon />
            图片及视频
          </button>
        </div>
      </div>
      {categories.value!.map(({ categoryName, list }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: categories have no id
        <section key={index}>
          <h2 className={styles.category}>{categoryName}</h2>
          {list?.map((member) => (
            <button key={member.userId} type="button" className={styles.member} onClick={() => openMember(member)}>
              <QLYNetworkImage url={member.avatar} width={30} height={30} borderRadius={4} isHeadImg />
              <span>{member.nickname}</span>
            </button>
          ))}
        </section>
      ))}
      <div className={styles.remark}>
        {buildHeight60Row('备注', {
          subWidget: <span className={styles.remarkText}>{remark}</span>,
          onTap: editRemark,
          style: { padding: '0 16px' },
        })}
      </div>
    </>
  )
})
