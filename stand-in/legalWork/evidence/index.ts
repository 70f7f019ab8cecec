import dayjs from 'dayjs'
import { type Context, Hono } from 'hono'
import { evidenceTypes } from '../../../app/records/evidence'
import { chatAccountsOf } from '../../chat/seed/accounts'
import type { User } from '../../people'
import { answer, bodyOf, refuse, requestedPageOf, userOf } from '../../shared/answers'
import { mayRead, readableGroupRule } from '../../shared/groupAccess'
import { isTextIfAny, Refusal, type Rule, requireFound, validate } from '../../shared/refusals'
import { sendFile } from '../../shared/sendFile'
import { formatTime } from '../../shared/times'
import type { Area } from '../../World'
import { archive } from './archive'
import { typesManagedBy } from './categoryTypes'
import { createExampleEvidence } from './createExampleEvidence'
import type { EvidenceCategory } from './EvidenceLibrary'
import { evidenceContentOf, evidenceFileOf } from './evidenceFiles'

const notAllowed = '您没有权限'
const categoryGone = '证据类别不存在或已被删除'
const evidenceGone = '证据不存在或已被删除'

const rules: Record<string, Rule> = { categoryName: '请输入证据类别名称' }

/** Whether the type is known, and all other fields are texts. */
function isItem(item: Record<string, unknown> | null) {
  const { evidenceType, msgSendTime: _, ...texts } = item ?? {}
  return Object.values(evidenceTypes).some((type) => type === evidenceType) && Object.values(texts).every(isTextIfAny)
}

const categoryRow = ({ id, name, debtor }: EvidenceCategory) => ({
  key: id,
  value: name,
  bondDebtorId: debtor?.id ?? null,
  bondDebtorName: debtor?.name ?? null,
})

/** The evidence library of each chat group. */
export const evidence: Area = (world) => {
  const library = createExampleEvidence(world.people)

  /** Returns the sender of the original chat message. For other evidence, that is the user. */
  function senderOf({ msgSender, msgSendTime }: Record<string, any>, user: User) {
    const account = chatAccountsOf(world.people).find(({ userID }) => userID === msgSender)
    const sendTime = formatTime(msgSendTime ? dayjs.unix(Number(msgSendTime)) : undefined)
    return { sender: account?.nickName ?? user.nickname, avatar: account?.faceUrl ?? user.avatar, sendTime }
  }

  function save(category: EvidenceCategory, sent: Record<string, any>, user: User) {
    library.add({
      category,
      evidenceType: sent.evidenceType,
      evidenceContent: sent.evidenceContent ?? '',
      evidenceFileName: sent.evidenceFileName ?? '',
      evidenceSnapshot: sent.evidenceSnapshot ?? '',
      ...senderOf(sent, user),
      createBy: user.nickname,
      createTime: formatTime(),
      remark: '',
      msgId: sent.msgId,
    })
  }

  const categoryWith = (context: Context, id: unknown) =>
    requireFound(library.categoryWith(id), categoryGone, (category) => mayRead(world, context, category))
  const evidenceWith = (context: Context, id: unknown) =>
    requireFound(library.evidenceWith(id), evidenceGone, ({ category }) => mayRead(world, context, category))

  function mustManage(context: Context, { type }: EvidenceCategory) {
    if (!typesManagedBy(userOf(world, context)).includes(type)) throw new Refusal(notAllowed)
  }

  return new Hono()
    .get('/appapi/evidence/base/optionsList', (context) => {
      const query = validate(context.req.query(), { conversationId: readableGroupRule(world, context) })
      const { conversationId, categoryType, bondDebtorId, searchKey, ...page } = query
      const found = library
        .categoriesOf(conversationId)
        .filter(
          (category) =>
            (!categoryType || category.type === Number(categoryType)) &&
            (!bondDebtorId || category.debtor?.id === Number(bondDebtorId)) &&
            (!searchKey || library.isFound(category, searchKey)),
        )
      return answer(context, (page.pageNum ? requestedPageOf(found, page) : found).map(categoryRow))
    })
    .get('/appapi/evidence/base/getEvidenceList', (context) => {
      const { conversionId, categoryId, ...page } = context.req.query()
      const category = categoryWith(context, categoryId)
      if (category.groupId !== conversionId) return refuse(context, categoryGone)
      const items = library.evidenceIn(category)
      const keywordsList = requestedPageOf(items, page).map(({ category: _, ...item }) => ({
        ...item,
        evidenceContent: evidenceContentOf(world, item),
      }))
      return answer(context, { total: items.length, keywordsList })
    })
    .get('/appapi/evidence/base/get', (context) => {
      const query = validate(context.req.query(), { conversionId: readableGroupRule(world, context) })
      const { conversionId, categoryType, categoryName } = query
      const category = library.categoriesOf(conversionId).find(({ type, name }) => type === Number(categoryType) && name === categoryName)
      return answer(context, category && { ...categoryRow(category), value: null })
    })
    .get('/appapi/bondDebtor/findByGroup', (context) => {
      const wanted = validate(context.req.query(), { groupId: readableGroupRule(world, context) })
      return answer(
        context,
        library.debtors.filter(({ groupId }) => groupId === wanted.groupId).map(({ id, name }) => ({ id, name })),
      )
    })
    .post('/appapi/evidence/base/addEvidence', async (context) => {
      const { chatGroupId, categoryId, categoryName, categoryType, evidences, bondDebtorId } = await bodyOf(context, {
        chatGroupId: readableGroupRule(world, context),
        evidences: ['证据格式有误', (items) => Array.isArray(items) && items.every(isItem)],
      })
      const user = userOf(world, context)
      const managed = typesManagedBy(user)
      // Evidence from a chat gets a type that the user manages. The library's own form sends the type.
      const isFromChat = categoryType === undefined
      const type = isFromChat ? managed[0] : Number(categoryType)
      const known = categoryId
        ? library.categoryWith(categoryId)
        : library.categoriesOf(chatGroupId).find((category) => category.type === type && category.name === categoryName)
      if (categoryId && known?.groupId !== chatGroupId) return refuse(context, categoryGone)
      if (!known) validate({ categoryName }, rules)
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
      const { id, categoryName, bondDebtorId } = await bodyOf(context, rules)
      const category = categoryWith(context, id)
      mustManage(context, category)
      Object.assign(category, { name: categoryName, debtor: library.debtorWith(bondDebtorId) })
      return answer(context)
    })
    .get('/appapi/evidence/base/delete', (context) => {
      const category = categoryWith(context, context.req.query('id'))
      mustManage(context, category)
      library.deleteCategory(category)
      return answer(context, null, { msg: '删除成功' })
    })
    .post('/appapi/evidence/base/deleteEvidence', async (context) => {
      const item = evidenceWith(context, (await bodyOf(context)).id)
      mustManage(context, item.category)
      library.deleteEvidence(item)
      return answer(context, null, { msg: '删除成功' })
    })
    .post('/appapi/evidence/base/saveRemark', async (context) => {
      const { id, remark } = await bodyOf(context, { remark: ['请输入备注', isTextIfAny] })
      const item = evidenceWith(context, id)
      mustManage(context, item.category)
      item.remark = remark
      return answer(context)
    })
    .get('/appapi/evidence/base/download/:id', async (context) => {
      const category = categoryWith(context, context.req.param('id'))
      return sendFile(context, archive(await Promise.all(library.evidenceIn(category).map((item) => evidenceFileOf(world, item)))))
    })
}
