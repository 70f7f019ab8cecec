import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from '../../../../test/render'
import { GroupChangeType, GroupTip, type Message } from '../../../platform/chat'
import { groupTipsBuilder } from './groupTipsBuilder'

const { avatar, name, customField } = GroupChangeType
const kitDefault = '(the kit)'

test.each([
  { type: GroupTip.groupChanged, changes: [avatar, customField], nickName: '何晓敏', shown: '何晓敏修改了群信息' },
  { type: GroupTip.groupChanged, changes: [name, avatar, customField], nickName: '', shown: 'Quillory修改了群名称' },
  { type: GroupTip.groupChanged, changes: [name, avatar], shown: kitDefault },
  { type: GroupTip.groupChanged, changes: [customField], shown: kitDefault },
  { type: GroupTip.kicked, changes: [], shown: '' },
  { type: GroupTip.joined, changes: [], shown: kitDefault },
])('a group tip of type $type with the changes $changes reads $shown', async ({ type, changes, nickName, shown }) => {
  const groupTipsElem = { type, opMember: { nickName }, groupChanges: changes.map((change) => ({ type: change })) }
  render(<div role="note">{groupTipsBuilder({ groupTipsElem } as unknown as Message) ?? kitDefault}</div>)
  await expect.poll(() => page.getByRole('note').query()?.textContent).toBe(shown)
})
