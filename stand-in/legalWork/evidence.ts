/*
 * Serves a library of evidence that is held in memory, sorted into categories that belong to chat
 * groups. Every piece of evidence refers to its category object itself, so lookups compare
 * objects, and a category must be changed in place and never replaced by a copy. Adding evidence
 * finds or prepares a category, checks the user's rights, and then hands each item to `save`,
 * which drops repeats. New entries go to the front of both lists, and the reading routes keep that
 * order.
 */
import dayjs from 'dayjs'
import { Hono } from 'hono'
import { evidenceTypes } from '../../app/records/evidence'
import { type Area, answer, bodyOf, pageOf, refuse, userOf, type World } from '../backEnd'
import { accountsOf } from '../chat/seed/accounts'
import type { User } from '../people'
import { sendFile } from '../sendFile'
import { timeText } from '../times'
import { archive } from './evidenceArchive'
import { type Category, categoryTypes, contentOf, type Evidence, firstEvidence } from './evidenceLibrary'

/**
 * A type that isn't in `categoryTypes` is managed by nobody, whatever permissions the user has.
 */
const isManagedBy = (user: User, type: number) =>
  categoryTypes.some((known) => known.type === type && user.permissions.includes(known.permission))

const notAllowed = '您没有权限'
const categoryGone = '证据类别不存在或已被删除'
const evidenceGone = '证据不存在或已被删除'

/** The evidence library of each chat group. */
export const evidence: Area = (world) => {
  const library = firstEvidence(world.people)
  // New categories and new evidence draw from this one counter, so they never get the same id as
  // each other.
  let nextId = 100_001

  // Ids arrive as text in a query but can be numbers in a JSON body, so both sides are compared as
  // text.
  const categoryWith = (id: unknown) => library.categories.find((category) => String(category.id) === String(id))
  const evidenceWith = (id: unknown) => library.evidence.find((item) => String(item.id) === String(id))
  const evidenceIn = (category: Category) => library.evidence.filter((item) => item.category === category)
  // An unknown or missing id gives null, which callers store as "no debtor".
  const debtorWith = (id: unknown) => library.debtors.find((debtor) => String(debtor.id) === String(id)) ?? null

  // For anything but text evidence `textOf` gives an empty string, so a search never matches a
  // file's address or storage key.
  const isFound = (category: Category, words: string) =>
    [category.name, ...evidenceIn(category).flatMap((item) => [item.evidenceFileName, item.remark, textOf(item)])].some((text) =>
      text.includes(words),
    )

  /** Who sent it, where it comes out of a chat; else whoever saves it. */
  function senderOf({ msgSender, msgSendTime }: Record<string, any>, user: User) {
    const account = accountsOf(world.people).find(({ userID }) => userID === msgSender)
    // `msgSendTime` counts seconds since 1970, not milliseconds, which is why `dayjs.unix` reads
    // it.
    const sendTime = timeText(msgSendTime ? dayjs.unix(Number(msgSendTime)) : undefined)
    return { sender: account?.nickName ?? user.nickname, avatar: account?.faceUrl ?? user.avatar, sendTime }
  }

  function save(category: Category, sent: Record<string, any>, user: User) {
    const { evidenceType, evidenceContent, evidenceFileName, evidenceSnapshot, msgId } = sent
    // Content that starts with a scheme such as "https:" is an address. Other content that isn't
    // text is the storage key of an upload, like "examples/a.pdf", and the same key twice means
    // the same upload.
    const isUpload = evidenceType !== evidenceTypes.text && !/^\w+:/.test(evidenceContent)
    // What comes again, an upload or a chat message, belongs to a request whose answer was lost.
    if (isUpload && evidenceIn(category).some((item) => item.evidenceContent === evidenceContent)) return
    // Repeats are looked for within the category, so the same chat message can be saved in two
    // different categories.
    if (msgId && evidenceIn(category).some((item) => item.msgId === msgId)) return
    library.evidence.unshift({
      id: nextId++,
      category,
      evidenceType,
      evidenceContent: evidenceContent ?? '',
      evidenceFileName: evidenceFileName ?? '',
      evidenceSnapshot: evidenceSnapshot ?? '',
      ...senderOf(sent, user),
      createBy: user.nickname,
      createTime: timeText(),
      remark: '',
      msgId,
    })
  }

  return new Hono()
    .get('/appapi/evidence/base/optionsList', (context) => {
      // What remains in `page` are the paging fields. Without `pageNum` the caller gets all
      // categories that were found.
      const { conversationId, categoryType, bondDebtorId, searchKey, ...page } = context.req.query()
      const found = library.categories.filter(
        (category) =>
          category.groupId === conversationId &&
          (!categoryType || category.type === Number(categoryType)) &&
          (!bondDebtorId || category.debtor?.id === Number(bondDebtorId)) &&
          (!searchKey || isFound(category, searchKey)),
      )
      return answer(context, (page.pageNum ? pageOf(found, page) : found).map(categoryRow))
    })
    .get('/appapi/evidence/base/getEvidenceList', (context) => {
      const { conversionId, categoryId, ...page } = context.req.query()
      const category = categoryWith(categoryId)
      if (category?.groupId !== conversionId) return refuse(context, categoryGone)
      const items = evidenceIn(category!)
      // `total` counts all evidence of the category, not just the requested page, so that the
      // client knows whether more follows.
      return answer(context, { total: items.length, keywordsList: pageOf(items, page).map((item) => evidenceRow(world, item)) })
    })
    .get('/appapi/evidence/base/get', (context) => {
      const { conversionId, categoryType, categoryName } = context.req.query()
      const category = library.categories.find(
        ({ groupId, type, name }) => groupId === conversionId && type === Number(categoryType) && name === categoryName,
      )
      // `value` has to come after the spread, because it replaces the name that `categoryRow` puts
      // there.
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
      const own = categoryTypes.filter(({ permission }) => user.permissions.includes(permission))
      // What was said in the chat goes by the rights of whoever saves it, the library's own form names a kind of category.
      const type = categoryType === undefined ? own[0]?.type : Number(categoryType)
      const sameName = library.categories.find((one) => one.groupId === chatGroupId && one.type === type && one.name === categoryName)
      // An id takes precedence over a name. Without an id, a category of the same group, type and
      // name is reused, so saving twice under one name doesn't create a second category.
      let category = categoryId ? categoryWith(categoryId) : sameName
      // An id without a name means that evidence is put into a category that already exists. This
      // needs no right to manage its type.
      const isCopy = categoryId && categoryName === undefined
      if (categoryId && category?.groupId !== chatGroupId) return refuse(context, categoryGone)
      if (!category) {
        if (!categoryName) return refuse(context, '请输入证据类别名称')
        if (!type) return refuse(context, own.length ? '请选择证据类别' : notAllowed)
        // The category stays outside the library for now. It is added after the check of rights,
        // so a refused request leaves no empty category behind.
        category = { id: nextId++, groupId: chatGroupId, type, name: categoryName, debtor: null }
      }
      // Three cases: a copy passes, evidence from a chat needs the right to some type, and the
      // library's form needs the right to this category's type.
      const isAllowed = isCopy || (categoryType === undefined ? own.length > 0 : isManagedBy(user, category.type))
      if (!isAllowed) return refuse(context, notAllowed)
      // A category that already exists keeps its place, a new one goes to the front.
      if (!library.categories.includes(category)) library.categories.unshift(category)
      if (bondDebtorId) category.debtor = debtorWith(bondDebtorId)
      // `save` puts each item at the front, so going backwards keeps the order sent: for [a, b], b
      // is saved first and a ends up above it.
      for (const sent of evidences.toReversed()) save(category, sent, user)
      return answer(context)
    })
    .post('/appapi/evidence/base/update', async (context) => {
      const { id, categoryName, bondDebtorId } = await bodyOf(context)
      const category = categoryWith(id)
      if (!category) return refuse(context, categoryGone)
      if (!isManagedBy(userOf(world, context), category.type)) return refuse(context, notAllowed)
      if (!categoryName) return refuse(context, '请输入证据类别名称')
      // Changes the object in place, because its evidence refers to it. Unlike when adding
      // evidence, a missing `bondDebtorId` removes the debtor here.
      Object.assign(category, { name: categoryName, debtor: debtorWith(bondDebtorId) })
      return answer(context)
    })
    .get('/appapi/evidence/base/delete', (context) => {
      const category = categoryWith(context.req.query('id'))
      if (!category) return refuse(context, categoryGone)
      if (!isManagedBy(userOf(world, context), category.type)) return refuse(context, notAllowed)
      library.categories = library.categories.filter((other) => other !== category)
      // Evidence has to go together with its category. It is found by its own id too, and would
      // otherwise live on without a category in the library.
      library.evidence = library.evidence.filter((item) => item.category !== category)
      return answer(context, null, { msg: '删除成功' })
    })
    .post('/appapi/evidence/base/deleteEvidence', async (context) => {
      const item = evidenceWith((await bodyOf(context)).id)
      if (!item) return refuse(context, evidenceGone)
      // Evidence has no rights of its own, the type of its category decides.
      if (!isManagedBy(userOf(world, context), item.category.type)) return refuse(context, notAllowed)
      library.evidence = library.evidence.filter((other) => other !== item)
      return answer(context, null, { msg: '删除成功' })
    })
    .post('/appapi/evidence/base/saveRemark', async (context) => {
      const { id, remark } = await bodyOf(context)
      const item = evidenceWith(id)
      if (!item) return refuse(context, evidenceGone)
      if (!isManagedBy(userOf(world, context), item.category.type)) return refuse(context, notAllowed)
      item.remark = remark
      return answer(context)
    })
    .get('/appapi/evidence/base/download/:id', async (context) => {
      const category = categoryWith(context.req.param('id'))
      if (!category) return context.notFound()
      // The files are gathered at the same time. If one of them fails, the whole download fails.
      return sendFile(context, archive(await Promise.all(evidenceIn(category).map(fileOf))))
    })

  async function fileOf(item: Evidence) {
    const content = contentOf(world, item)
    // Text becomes a .txt file that holds the text itself.
    if (item.evidenceType === evidenceTypes.text || !content) return { name: `${item.evidenceFileName}.txt`, content: encoded(content) }
    const file = await fetch(content)
    const ending = /\.\w+$/.exec(decodeURI(new URL(content).pathname))?.[0] ?? ''
    // The ending is added if the name lacks it, ignoring case: "a.PDF" stays as it is for a ".pdf"
    // address, "图片" becomes "图片.svg" for an ".svg" one.
    const name = item.evidenceFileName.toLowerCase().endsWith(ending.toLowerCase()) ? item.evidenceFileName : item.evidenceFileName + ending
    return { name, content: new Uint8Array(await file.arrayBuffer()) }
  }
}

const encoded = (text: string) => new TextEncoder().encode(text)

const textOf = ({ evidenceType, evidenceContent }: Evidence) => (evidenceType === evidenceTypes.text ? evidenceContent : '')

const categoryRow = ({ id, name, debtor }: Category) => ({
  key: id,
  value: name,
  bondDebtorId: debtor?.id ?? null,
  bondDebtorName: debtor?.name ?? null,
})

const evidenceRow = (world: World, item: Evidence) => {
  // Leaves out the category object, which is there for lookups on this side.
  const { category: _, ...row } = item
  return { ...row, evidenceContent: contentOf(world, item) }
}
