/*
 * Builds the evidence library that the program starts with, from a table of groups, debtors,
 * categories and items. The table refers to debtors by position, and `createExampleEvidence` turns
 * these positions into objects that categories and evidence share. The groups, their customers and
 * the staff come from `People`, so every group id in the table must exist there, with a customer.
 */
import dayjs from 'dayjs'
import { evidenceTypes } from '../../../app/records/evidence'
import type { People } from '../../people'
import { formatTime } from '../../shared/times'
import { categoryTypes } from './categoryTypes'
import { type Debtor, type Evidence, type EvidenceCategory, EvidenceLibrary } from './EvidenceLibrary'

/**
 * A missing file name becomes "文字", a missing remark an empty text.
 */
type Item = [kind: keyof typeof evidenceTypes, content: string, fileName?: string, remark?: string]

/**
 * One receipt for each month from February 2024 to December 2025. All of them show the same stored
 * file.
 */
const transfers = Array.from({ length: 23 }, (_, month): Item => {
  const name = dayjs('2024-02-01').add(month, 'month').format('YYYY年M月')
  return ['file', 'examples/转账凭证.pdf', `${name}竞业限制补偿金转账凭证.pdf`]
})

const exampleEvidence: Record<
  string,
  { debtors: string[]; categories: [type: number, name: string, debtor: number | null, items: Item[]][] }
> = {
  g2001: {
    debtors: ['赵立新', '杭州恒远建材有限公司'],
    categories: [
      [
        1,
        '竞业限制协议',
        0,
        [
          ['image', 'examples/竞业限制协议.svg', '图片', '原件在客户处，开庭前需带到。'],
          ['text', '苏律师您好，员工离职后去了竞争对手那里，竞业协议还有效吗？'],
          ['voice', 'examples/服务介绍.mp3', '语音'],
          ['video', 'examples/平台介绍.mp4', '视频'],
          ['file', 'examples/法律服务合同.pdf', '法律服务合同（委托人与Quillory法律服务平台二〇二五年度常年法律顾问）.pdf'],
        ],
      ],
      [1, '补偿金支付记录', 0, transfers],
      [1, '公司主体资料', null, [['file', 'examples/法律服务合同.txt', '公司章程.TXT']]],
      [
        2,
        '货款往来',
        1,
        [
          ['image', 'examples/对账单.svg', '图片', '对方已盖章确认'],
          ['text', '一共18万6，对方一直说资金紧张'],
        ],
      ],
      [2, '签约资料', null, [['file', 'examples/法律服务合同.pdf', '法律服务合同.pdf']]],
    ],
  },
  g2002: { debtors: ['陈国栋'], categories: [[1, '借款合同纠纷', 0, [['image', 'examples/对账单.svg', '图片']]]] },
}

export function createExampleEvidence({ users, groups, customerOf }: People): EvidenceLibrary {
  const allDebtors: Debtor[] = []
  const allCategories: EvidenceCategory[] = []
  const allEvidence: Evidence[] = []
  for (const [groupId, { debtors, categories }] of Object.entries(exampleEvidence)) {
    // Numbers run on across groups: the first group gets 6001 and 6002, the second 6003. The new
    // debtors must be pushed after this, because the length is part of the id.
    const groupDebtors = debtors.map((name, index): Debtor => ({ id: 6001 + allDebtors.length + index, groupId, name }))
    allDebtors.push(...groupDebtors)
    const customer = customerOf(groups.find((group) => group.groupId === groupId)!)!
    for (const [type, name, debtor, items] of categories) {
      // Ids start at 30001 here and at 90001 for evidence, below the 100001 from which
      // `EvidenceLibrary` numbers later entries.
      const category = { id: 30001 + allCategories.length, groupId, type, name, debtor: debtor === null ? null : groupDebtors[debtor]! }
      allCategories.push(category)
      // Looks up the permission by position, so `categoryTypes` must list type 1 first and type 2
      // second. Some user must have that permission.
      const creator = users.findLast(({ permissions }) => permissions.includes(categoryTypes[type - 1]!.permission))!
      for (const [index, [kind, content, fileName = '文字', remark = '']] of items.entries()) {
        // Each item is an hour older than the one before, which gives the newest-first order that
        // the library expects: the first is three days old, the fifth three days and four hours.
        const sentTime = dayjs().subtract(3, 'day').subtract(index, 'hour')
        allEvidence.push({
          id: 90001 + allEvidence.length,
          category,
          evidenceType: evidenceTypes[kind],
          evidenceContent: content,
          evidenceFileName: fileName,
          evidenceSnapshot: '',
          sender: customer.name,
          avatar: customer.avatar,
          sendTime: formatTime(sentTime),
          createBy: creator.nickname,
          createTime: formatTime(sentTime.add(20, 'minute')),
          remark,
        })
      }
    }
  }
  return new EvidenceLibrary(allDebtors, allCategories, allEvidence)
}
