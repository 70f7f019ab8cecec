/*
 * Offers posts for sharing, with the tree of groups by which they can be filtered. When the area
 * is created, the materials are repeated in turn to make 34 posts, each with its own id, time and
 * attachments. Requests then only filter and page this fixed list, whose order is already the
 * newest first.
 */
import dayjs from 'dayjs'
import { Hono } from 'hono'
import { pageWithCounts, respond } from '../shared/responses'
import { formatTime } from '../shared/times'
import { fileAddress } from '../storage'
import type { Area, World } from '../World'
import type { Drawing } from './drawPoster'
import { posterAddress } from './templates'

/**
 * Groups at the top have the parent 0, and groups without subgroups leave `children` undefined.
 */
const createGroup = (id: number, name: string, parentId = 0, children?: object[]) => ({ id, name, parentId, bizType: 1, children })
const groups = [
  createGroup(8001, '产品推广', 0, [
    createGroup(8011, '合同审核', 8001),
    createGroup(8012, '法律顾问', 8001),
    createGroup(8013, '债务追收', 8001),
  ]),
  createGroup(8002, '普法知识', 0, [
    createGroup(8021, '劳动用工', 8002, [createGroup(8211, '入职', 8021), createGroup(8212, '离职与竞业限制', 8021)]),
    createGroup(8022, '婚姻家事', 8002),
  ]),
  createGroup(8003, '节日祝福'),
]

/**
 * The numbers are sent as `momentsType`, and the list's filter expects the same ones.
 */
const kinds = { pictures: 1, video: 2, link: 3 }

interface Material {
  /**
   * Holds the group and all its ancestors, such as 8002, 8021 and 8212. The filter looks for a
   * single id and doesn't walk the tree, so a post lacking an ancestor would be missing from that
   * group's list.
   */
  groupIds: number[]
  kind: keyof typeof kinds
  name: string
  content: string
  /**
   * Each drawing yields one attachment. An empty list makes a post of text alone.
   */
  drawings?: Drawing[]
  link?: { title: string; excerpt: string; page: string }
}

const materials: Material[] = [
  {
    groupIds: [8001, 8011],
    kind: 'pictures',
    name: '合同审核上新',
    content: '签字之前，先让律师看一眼。\n最快当天出具书面意见，需要的朋友私信我。',
    drawings: ['contract'],
  },
  {
    groupIds: [8001, 8012],
    kind: 'pictures',
    name: '一年省下的不止律师费',
    content: '公司没有法务也不用慌：合同、欠款、用工，一个顾问全管。',
    drawings: ['adviser', 'contract', 'debt', 'labour'],
  },
  { groupIds: [8001, 8012], kind: 'video', name: '一分钟看懂平台服务', content: '从咨询到结案，每一步都看得见。', drawings: ['adviser'] },
  {
    groupIds: [8002, 8021, 8212],
    kind: 'link',
    name: '',
    content: '员工离职前，这三份文件一定要签好👇',
    drawings: ['labour'],
    link: { title: '离职协议、竞业限制、工作交接单怎么写？', excerpt: '律师整理的清单，建议收藏', page: 'leaving_staff' },
  },
  {
    groupIds: [8002, 8022],
    kind: 'pictures',
    name: '本周普法',
    content: '',
    drawings: ['family', 'labour', 'debt', 'contract', 'adviser', 'greeting'],
  },
  {
    groupIds: [8002, 8021, 8211],
    kind: 'pictures',
    name: '今日一问',
    content: '问：试用期能不能不交社保？\n答：不能。自用工之日起三十日内，就要为员工办理社会保险登记。',
    drawings: [],
  },
  {
    groupIds: [8003],
    kind: 'pictures',
    name: '节日祝福',
    content: '新的一年，愿您的生意红红火火，每一份合同都安心。',
    drawings: ['greeting', 'adviser'],
  },
  { groupIds: [8001, 8013], kind: 'video', name: '欠款三年，律师函一封要回', content: '真实案例，客户已授权。', drawings: ['debt'] },
]

/**
 * Videos and links need a drawing too: it becomes their cover, and without it they would have no
 * attachment.
 */
function attachmentsOf(world: World, { kind, drawings = [], link }: Material, momentsId: number) {
  const video = fileAddress(world, `examples/${encodeURIComponent('平台介绍.mp4')}`)
  return drawings.map((drawing, index) => {
    // The colours rotate with post and position. For post 8934, the first picture is purple (8934
    // % 4 = 2), the second red and the third blue.
    const picture = posterAddress(world, drawing, (['blue', 'green', 'purple', 'red'] as const)[(momentsId + index) % 4]!)
    const address = { pictures: picture, video: video, link: `${world.sites.pages}/h5/${link?.page}` }[kind]
    // Multiplying by ten keeps ids unique across posts as long as a post has at most ten drawings.
    // Post 8934 starts at 89340.
    return {
      id: String(momentsId * 10 + index),
      momentsId: String(momentsId),
      attachmentUrl: address,
      linkTitle: link?.title,
      linkExcerpt: link?.excerpt,
      linkCover: picture,
    }
  })
}

/** Posts that the staff can share in their own time lines, the newest first. */
export const moments: Area = (world) => {
  // There are 8 materials, so index 8 repeats the first one as post 8926, dated 138 hours back (8
  // * 17 + 2). Times are set once and don't move with the clock.
  const posts = Array.from({ length: 34 }, (_, index) => {
    const material = materials[index % materials.length]!
    const id = 8934 - index
    return {
      id,
      groupIds: material.groupIds,
      name: material.name,
      content: material.content,
      momentsType: kinds[material.kind],
      momentsTime: formatTime(dayjs().subtract(index * 17 + 2, 'hour')),
      attachmentList: attachmentsOf(world, material, id),
    }
  })
  return new Hono()
    .get('/appapi/crm/moments/list', (context) => {
      const { momentsGroupId, name = '', momentsType, startTime, endTime, ...page } = context.req.query()
      // Conditions that are missing or empty let every post through. Dates are compared as text by
      // their first ten characters, so both the start and the end day are included.
      const foundPosts = posts.filter(
        (post) =>
          (!momentsGroupId || post.groupIds.includes(Number(momentsGroupId))) &&
          (!momentsType || post.momentsType === Number(momentsType)) &&
          post.name.includes(name) &&
          (!startTime || post.momentsTime.slice(0, 10) >= startTime) &&
          (!endTime || post.momentsTime.slice(0, 10) <= endTime),
      )
      // `groupIds` only serves the filter and is left out of the answer.
      return respond(
        context,
        pageWithCounts(foundPosts, page, ({ groupIds: _, ...post }) => post),
      )
    })
    .get('/appapi/crm/group/tree', (context) => respond(context, groups))
}
