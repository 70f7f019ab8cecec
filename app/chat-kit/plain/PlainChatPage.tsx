import { useState } from 'react'
import SearchIcon from '~icons/ph/magnifying-glass'
import GroupIcon from '~icons/ph/users-three'
import { useRoute } from '../../core/pages/NavigatorView'
import { pushNamed } from '../../core/pages/navigator'
import { KitChatPage } from '../chat/KitChatPage'
import styles from './PlainChatPage.module.css'
import { createPlainChatModel, type PlainChatArguments, plainHost } from './plainChat'

/** For development: a chat without the rest of the app. */
export function PlainChatPage() {
  const { args } = useRoute<PlainChatArguments>()
  const [model] = useState(() => createPlainChatModel(args))
  const { conversation } = model
  const { groupID } = conversation
  const right = (
    <>
      {groupID && (
        <button
          type="button"
          className={styles.button}
          aria-label="群资料"
          onClick={() => void pushNamed('/plainGroup', { args: { groupID } })}
        >
          <GroupIcon />
        </button>
      )}
      <button
        type="button"
        className={styles.button}
        aria-label="查找聊天记录"
        onClick={() => void pushNamed('/plainSearch', { args: { conversation } })}
      >
        <SearchIcon />
      </button>
    </>
  )
  return <KitChatPage model={model} host={plainHost} right={right} />
}
