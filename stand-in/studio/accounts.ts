/*
 * Answers the app's requests about a user's profile, balances and payment history. Each handler
 * finds the user from the request and reads that user's StudioAccount, which the studio keeps and
 * shares with the handlers that charge for services. The handlers mostly rename and filter what
 * the account holds. Only saving the profile changes it.
 */
import { Hono } from 'hono'
import { bodyOf, pageWithCounts, respond, userOf } from '../shared/responses'
import type { Studio } from './Studio'
import { services, serviceTypeNames } from './services'

/** The user's profile in the studio, with points, included uses and their history. */
export function accounts(studio: Studio) {
  const { world } = studio
  return new Hono()
    .post('/appapi/humanUser/getInfo', (context) => {
      const user = userOf(world, context)
      // Points are summed from all changes at this moment, so the two fields below show the same
      // balance.
      const { avatar, points, membership } = studio.accountOf(user)
      return respond(context, {
        userId: user.userId,
        nickName: user.nickname,
        accountNo: `SZ${user.suid}`,
        avatar,
        points,
        usablePoints: points,
        isVip: membership !== null,
        vipTypeName: membership?.name ?? '普通用户',
        vipExpireDate: membership?.until,
        hintText: membership ? `有效期至${membership.until}` : '开通会员，尊享克隆与创作权益',
      })
    })
    .post('/appapi/humanUser/getVipEquity', (context) => {
      const { uses } = studio.accountOf(userOf(world, context))
      const units = { figureCloneUnitName: '次', voiceCloneUnitName: '次', videoCountUnitName: '次', textCountUnitName: '次' }
      // The keys are service types: 1 clones a figure, 2 makes a video, 3 clones a voice and 5
      // writes text.
      const counts = { figureCloneCount: uses[1], voiceCloneCount: uses[3], videoCount: uses[2], textCount: uses[5] }
      // Counts go out as text here, for example "5" for 5, while the service list below sends them
      // as numbers.
      return respond(context, { ...units, ...Object.fromEntries(Object.entries(counts).map(([key, count]) => [key, String(count)])) })
    })
    .post('/appapi/platformService/getList//:type', (context) => {
      const { uses } = studio.accountOf(userOf(world, context))
      // The type in the path is text, so the number is converted before comparing. An unknown type
      // gives an empty list.
      const foundServices = services.filter(({ type }) => String(type) === context.req.param('type'))
      // Only type 1 changes its unit: it is shown in points once no included use is left. The
      // other types keep the same unit.
      const toRow = ({ id, type, name, description, price }: (typeof foundServices)[0]) => ({
        id,
        serviceType: type,
        showName: name,
        description,
        unitName: type === 1 && !uses[type] ? '点' : '次',
        unitNum: 1,
        unitPrice: price,
        platformServiceUsableCount: uses[type],
      })
      return respond(context, foundServices.map(toRow))
    })
    .post('/appapi/humanUser/getPointsRecord', async (context) => {
      const { searchType, ...page } = await bodyOf(context)
      const { pointsChanges } = studio.accountOf(userOf(world, context))
      // 2 selects gains, 3 selects everything else, and other values select all. With changes of
      // 100 and -5, 2 gives the 100, 3 gives the -5, and no value gives both.
      const rows = pointsChanges.filter(({ changeValue }) => (searchType === 2 ? changeValue > 0 : searchType !== 3 || changeValue <= 0))
      return respond(context, pageWithCounts(rows, page))
    })
    .post('/appapi/humanUser/getServiceRecord', async (context) => {
      const { serviceType, ...page } = await bodyOf(context)
      const { serviceRecords } = studio.accountOf(userOf(world, context))
      // The loose comparison lets both null and a missing type select all records. Otherwise the
      // type must be the same number.
      const records = serviceRecords.filter(({ service }) => serviceType == null || service.type === serviceType)
      // A free service counts as paid in points, so it appears with asset type 1 and a change of
      // zero.
      const toRow = ({ service, inPoints, ...record }: (typeof records)[0]) => ({
        ...record,
        serviceType: service.type,
        serviceTypeName: serviceTypeNames[service.type],
        serviceShowName: service.name,
        useAssetType: inPoints ? 1 : 2,
        useAssetTypeName: inPoints ? '点' : '次',
      })
      return respond(context, pageWithCounts(records, page, toRow))
    })
    .post('/appapi/my/profile/save', async (context) => {
      const { avatar } = await bodyOf(context, { avatar: '请上传头像' })
      // The app sends a path in the storage, and the account keeps the full address, which getInfo
      // then returns unchanged.
      studio.accountOf(userOf(world, context)).avatar = studio.storedAddress(avatar)
      return respond(context)
    })
}
