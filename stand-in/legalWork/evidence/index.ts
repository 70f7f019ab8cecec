import dayjs from 'dayjs'
import { Hono } from 'hono'
import { accountsOf } from '../../chat/seed/accounts'
import type { User } from '../../people'
import { answer, bodyOf, pageOf, refuse, userOf } from '../../shared/answers'
import { sendFile } from '../../shared/sendFile'
import { timeText } from '../../shared/times'
import type { Area } from '../../World'
import { archive } from './archive'
import { typesManagedBy } from './categoryTypes'
import type { Category } from './EvidenceLibrary'
import { contentOf, fileOf } from './evidenceFiles'
import { firstEvidence } from './firstEvidence'

const notAllowed = '您没有权限'
const categoryGone = '证据类别不存在或已被删除'
const evidenceGone = '证据不存在或已被删除'

const isManagedBy = (user: User, { type }: Category) => typesManagedBy(user).includes(type)

const categoryRow = ({ id, name, debtor }: Category) => ({
  key: id,
  value: name,
  bondDebtorId: debtor?.id ?? null,
  bondDebtorName: debtor?.name ?? null,
})

/** The evidence library of each chat group. */
export const evidence: Area = (world) => {
  const library = firstEvidence(world.people)

  /** Who sent it, where it comes out of a chat; else whoever saves it. */
  function senderOf({ msgSender, msgSendTime }: Record<string, any>, user: User) {
    const account = accountsOf(world.people).find(({ userID }) => userID === msgSender)
    const sendTime = timeText(msgSendTime ? dayjs.unix(Number(msgSendTime)) : undefined)
    return { sender: account?.nickName ?? user.nickname, avatar: account?.faceUrl ?? user.avatar, sendTime }
  }

  function save(category: Category, sent: Record<string, any>, user: User) {
    library.add({
      category,
      evidenceType: sent.evidenceType,
      evidenceContent: sent.evidenceContent ?? '',
      evidenceFileName: sent.evidenceFileName ?? '',
      evidenceSnapshot: sent.evidenceSnapshot ?? '',
      ...senderOf(sent, user),
      createBy: user.nickname,
      createTime: timeText(),
      remark: '',
      msgId: sent.msgId,
    })
  }

  return new Hono()
    .get('/appapi/evidence/base/optionsList', (context) => {
      const { conversationId, categoryType, bondDebtorId, searchKey, ...page } = context.req.query()
      const found = library
        .categoriesOf(conversationId)
        .filter(
          (category) =>
            (!categoryType || category.type === Number(categoryType)) &&
            (!bondDebtorId || category.debtor?.id === Number(bondDebtorId)) &&
            (!searchKey || library.isFound(category, searchKey)),
        )
      return answer(context, (page.pageNum ? pageOf(found, page) : found).map(categoryRow))
    })
    .get('/appapi/evidence/base/getEvidenceList', (context) => {
      const { conversionId, categoryId, ...page } = context.req.query()
      const category = library.categoryWith(categoryId)
      if (!category || category.groupId !== conversionId) return refuse(context, categoryGone)
      const items = library.evidenceIn(category)
      const keywordsList = pageOf(items, page).map(({ category: _, ...item }) => ({ ...item, evidenceContent: contentOf(world, item) }))
      return answer(context, { total: items.length, keywordsList })
    })
    .get('/appapi/evidence/base/get', (context) => {
      const { conversionId, categoryType, categoryName } = context.req.query()
      const category = library.categoriesOf(conversionId).find(({ type, name }) => type === Number(categoryType) && name === categoryName)
      return answer(context, category && { ...categoryRow(category), value: null })
    })
    .get('/appapi/bondDebtor/findByGroup', (context) =>
      answer(
        context,
        library.debtors.filter(({ groupId }) => groupId === context.req.query('groupId')).map(({ id, name }) => ({ id, name })),
      ),
    )
    .post('/appapi/evidence/base/addEvidence', async (context) => {
      const { chatGroupId, categoryId, categoryName, categoryType, evidences = [], bondDebtorId } = await bodyOf(context)
      const user = userOf(world, context)
      const managed = typesManagedBy(user)
      // What was said in the chat goes by the rights of whoever saves it, the library's own form names a kind of category.
      const isFromChat = categoryType === undefined
      const type = isFromChat ? managed[0] : Number(categoryType)
      const known = categoryId
        ? library.categoryWith(categoryId)
        : library.categoriesOf(chatGroupId).find((category) => category.type === type && category.name === categoryName)
      if (categoryId && known?.groupId !== chatGroupId) return refuse(context, categoryGone)
      if (!known && !categoryName) return refuse(context, '请输入证据类别名称')
      if (!known && !type) return refuse(context, managed.length ? '请选择证据类别' : notAllowed)
      const isCopy = categoryId && categoryName === undefined
      const isAllowed = isCopy || (isFromChat ? managed.length > 0 : managed.includes(known?.type ?? type!))
      if (!isAllowed) return refuse(context, notAllowed)
      const category = known ?? library.addCategory({ groupId: chatGroupId, type: type!, name: categoryName, debtor: null })
      if (bondDebtorId) category.debtor = library.debtorWith(bondDebtorId)
      for (const sent of evidences.toReversed()) save(category, sent, user)
      return answer(context)
    })
    .post('/appapi/evidence/base/update', async (context) => {
      const { id, categoryName, bondDebtorId } = await bodyOf(context)
      const category = library.categoryWith(id)
      if (!category) return refuse(context, categoryGone)
      if (!isManagedBy(userOf(world, context), category)) return refuse(context, notAllowed)
      if (!categoryName) return refuse(context, '请输入证据类别名称')
      Object.assign(category, { name: categoryName, debtor: library.debtorWith(bondDebtorId) })
      return answer(context)
    })
    .get('/appapi/evidence/base/delete', (context) => {
      const category = library.categoryWith(context.req.query('id'))
      if (!category) return refuse(context, categoryGone)
      if (!isManagedBy(userOf(world, context), category)) return refuse(context, notAllowed)
      library.deleteCategory(category)
      return answer(context, null, { msg: '删除成功' })
    })
    .post('/appapi/evidence/base/deleteEvidence', async (context) => {
      const item = library.evidenceWith((await bodyOf(context)).id)
      if (!item) return refuse(context, evidenceGone)
      if (!isManagedBy(userOf(world, context), item.category)) return refuse(context, notAllowed)
      library.deleteEvidence(item)
      return answer(context, null, { msg: '删除成功' })
    })
    .post('/appapi/evidence/base/saveRemark', async (context) => {
      const { id, remark } = await bodyOf(context)
      const item = library.evidenceWith(id)
      if (!item) return refuse(context, evidenceGone)
      if (!isManagedBy(userOf(world, context), item.category)) return refuse(context, notAllowed)
      item.remark = remark
      return answer(context)
    })
    .get('/appapi/evidence/base/download/:id', async (context) => {
      const category = library.categoryWith(context.req.param('id'))
      if (!category) return context.notFound()
      return sendFile(context, archive(await Promise.all(library.evidenceIn(category).map((item) => fileOf(world, item)))))
    })
}
