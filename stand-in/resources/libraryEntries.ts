/*
 * Turns a nested literal into the flat list of folders and files that makes up the library. Keys
 * of the tree are folder names and arrays hold file titles. The walk goes depth first and numbers
 * entries in the order it meets them, linking each to its parent by id. Marks in a title carry
 * further facts and are removed from the name.
 */
import dayjs from 'dayjs'
import { formatTime } from '../shared/times'

/** A folder or a file of the library. */
export interface LibraryEntry {
  id: number
  /**
   * Null for entries at the top level.
   */
  parentId: number | null
  name: string
  isFolder: boolean
  /** Can be viewed, but neither downloaded nor shared. */
  isViewOnly: boolean
  /** Set for videos that are as large as real ones. Other videos are short examples. */
  megabytes?: number
  createTime: string
}

/**
 * An empty key adds its contents to the enclosing folder instead of creating another one.
 */
type Tree = { [folder: string]: Tree | string[] }

const courts = ['上海浦东', '杭州余杭', '苏州工业园区', '深圳福田', '成都高新', '上海徐汇', '杭州西湖']
const causes = ['买卖合同纠纷', '借款合同纠纷', '劳动争议', '房屋租赁合同纠纷', '承揽合同纠纷', '股权转让纠纷']
/**
 * Each year has 200 cases, from 2025 back to 2020. Index 200 gives `2024年第001号_成都高新法院_劳动争议.pdf`.
 */
const cases = Array.from(
  { length: 1200 },
  (_, index) =>
    `${2025 - Math.floor(index / 200)}年第${String((index % 200) + 1).padStart(3, '0')}号_${courts[index % courts.length]}法院_${causes[index % causes.length]}.${index % 3 ? 'pdf' : 'docx'}`,
)

const tree: Tree = {
  产品资料: {
    常年法律顾问: ['服务手册.pdf', '客户常见问题.docx', '顾问服务海报.jpg'],
    合同审核: ['服务介绍.pdf', '审核清单.docx', '审核海报.PNG'],
    '': ['平台介绍.mp4', '产品总览.pdf', '服务介绍录音.mp3'],
  },
  合同范本: {
    劳动用工: ['劳动合同.docx', '竞业限制协议.docx', '离职协议.docx', '保密协议.docx'],
    买卖与承揽: ['采购合同.docx', '承揽合同.docx', '对账单.pdf'],
    '': ['法律服务合同.pdf', '授权委托书.docx', '合同范本全集.zip'],
  },
  销售培训: {
    新人训练营: {
      第一周: { 第一天: { 课前资料: ['课程安排.txt', '话术手册.pdf'], '': ['开营第一课.mp4'] }, 第二天: ['需求挖掘.mp4', '练习题.docx'] },
      第二周: ['异议处理.mp4', '成交话术.mp3'],
    },
    '': ['2025年度销售大会录像.mp4 126', '客户拜访实战录像.mp4 98', '合同审核产品培训.mp4 64', '电话邀约录音.mp3'],
  },
  历年案例: cases,
  '内部制度*': ['员工手册.pdf', '佣金管理办法.pdf'],
  '': ['使用说明.txt', '品牌标识.png'],
}

/** Returns the whole library as a list, each folder before its contents. */
export function createExampleEntries(): LibraryEntry[] {
  const entries: LibraryEntry[] = []
  const addEntry = (title: string, parent: LibraryEntry | null, isFolder: boolean) => {
    // A `*` marks view-only entries, and a number after a space is the size: `合同审核产品培训.mp4 64` has
    // 64 megabytes. Names themselves therefore can't contain spaces.
    const [name, megabytes] = title.replace('*', '').split(' ')
    // `entries.length` serves as the counter, so ids start at 7001 and ages run from 3 to 92 days
    // before repeating. View-only passes from a folder to everything in it.
    const entry: LibraryEntry = {
      id: 7001 + entries.length,
      parentId: parent?.id ?? null,
      name: name!,
      isFolder,
      isViewOnly: title.endsWith('*') || Boolean(parent?.isViewOnly),
      megabytes: megabytes ? Number(megabytes) : undefined,
      createTime: formatTime(
        dayjs()
          .subtract(3 + (entries.length % 90), 'day')
          .startOf('hour'),
      ),
    }
    entries.push(entry)
    return entry
  }
  const addEntries = (content: Tree | string[], parent: LibraryEntry | null) => {
    if (Array.isArray(content)) for (const name of content) addEntry(name, parent, false)
    else for (const [name, inner] of Object.entries(content)) addEntries(inner, name ? addEntry(name, parent, true) : parent)
  }
  addEntries(tree, null)
  return entries
}
