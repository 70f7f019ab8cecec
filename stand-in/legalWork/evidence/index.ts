/*
 * Serves the evidence library of chat groups over HTTP: searching, adding, changing, deleting and
 * downloading. `EvidenceLibrary` holds the data in memory and drops repeats, while the routes here
 * decide who may do what. Reading takes access to the chat group, and changing or deleting what
 * exists also takes the permission for the category's type. Adding has its own rules, because
 * evidence can come from a chat, from the library's form or as a copy. Checks come before the
 * first change, so a refused request leaves the library as it was.
 */
import dayjs from 'dayjs'
import { type Context, Hono } from 'hono'
import { evidenceTypes } from '../../../app/records/evidence'
import { chatAccountsOf } from '../../chat/seed/accounts'
import type { User } from '../../people'
import { mayReadGroup, readableGroupRule } from '../../shared/groupAccess'
import { isOptionalText, Refusal, type Rule, requireFound, validate } from '../../shared/refusals'
import { bodyOf, refuse, requestedPageOf, respond, userOf } from '../../shared/responses'
import { sendFile } from '../../shared/sendFile'
import { formatTime } from '../../shared/times'
import type { Area } from '../../World'
import { archive } from './archive'
import { typesManagedBy } from './categoryTypes'
import { createExampleEvidence } from './createExampleEvidence'
import type { EvidenceCategory } from './EvidenceLibrary'
import { evidenceContentOf, evidenceFileOf } from './evidenceFiles'

const notAllowedText = '您没有权限'
const categoryMissingText = '证据类别不存在或已被删除'
const evidenceMissingText = '证据不存在或已被删除'

/**
 * `update` checks its whole body with this. `addEvidence` applies it when a category has to be
 * created, because a request with a category's id may leave out the name.
 */
const rules: Record<string, Rule> = { categoryName: '请输入证据类别名称' }

/** Whether the type is known, and all other fields are texts or missing. Only `msgSendTime` may be a number. */
function isEvidenceItem(item: Record<string, unknown> | null) {
  // For null the type is undefined, which is no known type, so the item is rejected instead of
  // causing an error.
  const { evidenceType, msgSendTime: _, ...texts } = item ?? {}
  return Object.values(evidenceTypes).some((type) => type === evidenceType) && Object.values(texts).every(isOptionalText)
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

  /** Returns the sender of the chat message that becomes evidence. Without a chat message, the user counts as the sender. */
  function senderOf({ msgSender, msgSendTime }: Record<string, any>, user: User) {
    const account = chatAccountsOf(world.people).find(({ userID }) => userID === msgSender)
    // `msgSendTime` is in seconds since 1970, as `dayjs.unix` expects.
    const sendTime = formatTime(msgSendTime ? dayjs.unix(Number(msgSendTime)) : undefined)
    return { sender: account?.nickName ?? user.nickname, avatar: account?.faceUrl ?? user.avatar, sendTime }
  }

  // Missing texts become empty, so that the search can call `includes` on them. Nothing reports
  // whether `library.add` kept the item or ignored it as a repeat, and the request succeeds either
  // way.
  function save(category: EvidenceCategory, item: Record<string, any>, user: User) {
    library.add({
      category,
      evidenceType: item.evidenceType,
      evidenceContent: item.evidenceContent ?? '',
      evidenceFileName: item.evidenceFileName ?? '',
      evidenceSnapshot: item.evidenceSnapshot ?? '',
      ...senderOf(item, user),
      createBy: user.nickname,
      createTime: formatTime(),
      remark: '',
      msgId: item.msgId,
    })
  }

  // Passes the check of group access along with the lookup, so routes that find a category by id
  // this way don't have to check the group themselves.
  const categoryWith = (context: Context, id: unknown) =>
    requireFound(library.categoryWith(id), categoryMissingText, (category) => mayReadGroup(world, context, category))
  const evidenceWith = (context: Context, id: unknown) =>
    requireFound(library.evidenceWith(id), evidenceMissingText, ({ category }) => mayReadGroup(world, context, category))

  // Throws instead of returning a result, so it must be called before anything is changed.
  function requireManager(context: Context, { type }: EvidenceCategory) {
    if (!typesManagedBy(userOf(world, context)).includes(type)) throw new Refusal(notAllowedText)
  }

  return new Hono()
    .get('/appapi/evidence/base/optionsList', (context) => {
      const query = validate(context.req.query(), { conversationId: readableGroupRule(world, context) })
      // The fields that aren't named here are left in `page`. Without `pageNum`, all categories
      // that match are returned.
      const { conversationId, categoryType, bondDebtorId, searchKey, ...page } = query
      const categories = library
        .categoriesOf(conversationId)
        .filter(
          (category) =>
            (!categoryType || category.type === Number(categoryType)) &&
            (!bondDebtorId || category.debtor?.id === Number(bondDebtorId)) &&
            (!searchKey || library.matchesSearch(category, searchKey)),
        )
      return respond(context, (page.pageNum ? requestedPageOf(categories, page) : categories).map(categoryRow))
    })
    .get('/appapi/evidence/base/getEvidenceList', (context) => {
      const { conversionId, categoryId, ...page } = context.req.query()
      const category = categoryWith(context, categoryId)
      // The user may read this category, but it belongs to another group than the one asked for.
      // The answer is the same as for a category that is gone.
      if (category.groupId !== conversionId) return refuse(context, categoryMissingText)
      const items = library.evidenceIn(category)
      // Takes the category object out of each row, and turns storage keys into addresses. `total`
      // below still counts all pages.
      const keywordsList = requestedPageOf(items, page).map(({ category: _, ...item }) => ({
        ...item,
        evidenceContent: evidenceContentOf(world, item),
      }))
      return respond(context, { total: items.length, keywordsList })
    })
    .get('/appapi/evidence/base/get', (context) => {
      const query = validate(context.req.query(), { conversionId: readableGroupRule(world, context) })
      const { conversionId, categoryType, categoryName } = query
      const category = library.categoriesOf(conversionId).find(({ type, name }) => type === Number(categoryType) && name === categoryName)
      // `value` must follow the spread to replace the name with null. If no category matches, the
      // response carries no data, and isn't a refusal.
      return respond(context, category && { ...categoryRow(category), value: null })
    })
    .get('/appapi/bondDebtor/findByGroup', (context) => {
      const query = validate(context.req.query(), { groupId: readableGroupRule(world, context) })
      return respond(
        context,
        library.debtors.filter(({ groupId }) => groupId === query.groupId).map(({ id, name }) => ({ id, name })),
      )
    })
    .post('/appapi/evidence/base/addEvidence', async (context) => {
      const { chatGroupId, categoryId, categoryName, categoryType, evidences, bondDebtorId } = await bodyOf(context, {
        chatGroupId: readableGroupRule(world, context),
        evidences: ['证据格式有误', (items) => Array.isArray(items) && items.every(isEvidenceItem)],
      })
      const user = userOf(world, context)
      const managedTypes = typesManagedBy(user)
      // Without a type, the evidence comes from a chat, and gets the first type that the user manages.
      const isFromChat = categoryType === undefined
      // From a chat, a user with both permissions gets type 1, and one with just "agent_evidence"
      // gets type 2. Without either, the type stays undefined.
      const type = isFromChat ? managedTypes[0] : Number(categoryType)
      // An id takes precedence over a name. The lookup goes to the library directly, because the
      // group is compared below with `chatGroupId`, which has already been checked for access.
      const existingCategory = categoryId
        ? library.categoryWith(categoryId)
        : library.categoriesOf(chatGroupId).find((candidate) => candidate.type === type && candidate.name === categoryName)
      if (categoryId && existingCategory?.groupId !== chatGroupId) return refuse(context, categoryMissingText)
      if (!existingCategory) validate({ categoryName }, rules)
      // Someone who manages types is asked to choose one. Someone who manages none couldn't create
      // a category anyway, and is told so.
      if (!existingCategory && !type) return refuse(context, managedTypes.length ? '请选择证据类别' : notAllowedText)
      // An id without a name puts evidence into an existing category. Access to the group is
      // enough for this.
      const isCopy = categoryId && categoryName === undefined
      // For the library's form, the type of the existing category counts, not the one in the
      // request. The requested type matters when the category is new.
      const isAllowed = isCopy || (isFromChat ? managedTypes.length > 0 : managedTypes.includes(existingCategory?.type ?? type!))
      if (!isAllowed) return refuse(context, notAllowedText)
      // Creates the category after the last refusal, so that no empty one is left behind.
      const category = existingCategory ?? library.addCategory({ groupId: chatGroupId, type: type!, name: categoryName, debtor: null })
      // Without a `bondDebtorId`, the category keeps the debtor it has.
      if (bondDebtorId) category.debtor = library.debtorWith(bondDebtorId)
      // The library puts new evidence first, so the items are added backwards: [a, b] is saved as
      // b, then a, and is listed as a, b.
      for (const item of evidences.toReversed()) save(category, item, user)
      return respond(context)
    })
    .post('/appapi/evidence/base/update', async (context) => {
      const { id, categoryName, bondDebtorId } = await bodyOf(context, rules)
      const category = categoryWith(context, id)
      requireManager(context, category)
      // Changes the category in place, because evidence refers to this very object. A missing or
      // unknown `bondDebtorId` gives null and so removes the debtor, unlike in `addEvidence`.
      Object.assign(category, { name: categoryName, debtor: library.debtorWith(bondDebtorId) })
      return respond(context)
    })
    .get('/appapi/evidence/base/delete', (context) => {
      const category = categoryWith(context, context.req.query('id'))
      requireManager(context, category)
      // Deletes the evidence in the category as well.
      library.deleteCategory(category)
      return respond(context, null, { msg: '删除成功' })
    })
    .post('/appapi/evidence/base/deleteEvidence', async (context) => {
      const item = evidenceWith(context, (await bodyOf(context)).id)
      // Rights depend on the type of the category that holds the evidence, not on who saved it.
      requireManager(context, item.category)
      library.deleteEvidence(item)
      return respond(context, null, { msg: '删除成功' })
    })
    .post('/appapi/evidence/base/saveRemark', async (context) => {
      const { id, remark } = await bodyOf(context, { remark: ['请输入备注', isOptionalText] })
      const item = evidenceWith(context, id)
      requireManager(context, item.category)
      item.remark = remark
      return respond(context)
    })
    .get('/appapi/evidence/base/download/:id', async (context) => {
      const category = categoryWith(context, context.req.param('id'))
      // Reading the group is enough to download. All files are collected at once, and a single
      // failure fails the whole archive.
      return sendFile(context, archive(await Promise.all(library.evidenceIn(category).map((item) => evidenceFileOf(world, item)))))
    })
}
