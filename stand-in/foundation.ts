/*
 * Answers what the app asks in general, such as where to send requests, which version is newest
 * and what the user may do. Addresses come from the world's origins and sites, and permissions are
 * worked out for the user of each request. One further route stores response overrides in the
 * world.
 */
import { Hono } from 'hono'
import { bodyOf, respond, userOf } from './shared/responses'
import type { Area, ResponseOverride, World } from './World'
import { permissionsOf } from './workbench/permissions'

const newestVersion = {
  versionsCode: 100,
  versionsName: '1.0.0',
  url: '/stand-in-files/package/quillory.apk',
  isCompel: '1',
  isReminder: 0,
  isSkipAppMarket: false,
  versionDesc: ['修复已知问题，提升使用体验'],
}

/** General requests of the app: server addresses, version, settings and permissions. */
export const foundation: Area = (world) =>
  new Hono()
    .get('/publicApi/home/domainList', (context) => respond(context, domainList(world)))
    .get('/publicApi/home/temp', (context) => context.body(''))
    .get('/publicApi/sys/checkVersion', (context) => respond(context, newestVersion))
    .post('/publicApi/sys/getCommonConfig', (context) =>
      respond(context, {
        isUseLawMarket: true,
        lawMarketHint: '功能升级中，敬请期待',
        isUpdatePass: false,
        isRecruited: true,
        humanCustomerQrcode: `${world.origins[0]}/publicApi/studioFiles/customerService.svg`,
      }),
    )
    .post('/appapi/appUser/getPermissionList', (context) => {
      // Both lists are the same, so the app isn't told of a permission that is visible but can't
      // be used.
      const permissions = permissionsOf(userOf(world, context), world.sites.pages)
      return respond(context, { usableList: permissions, visibleList: permissions })
    })
    .post('/appapi/device/onlineMsg', (context) => respond(context))
    .post('/publicApi/standIn/answerInstead', async (context) => {
      // The newest override goes to the front of the list, ahead of earlier ones.
      world.responseOverrides.unshift((await bodyOf(context)) as ResponseOverride)
      return respond(context)
    })

/** Two addresses for the app's requests, one for its web pages and one for its charts. */
function domainList({ origins, sites }: World) {
  // An omitted or undefined address falls back to `sites.pages`, as for ids 3 and 4.
  const createDomain = (id: number, bizType: number, level: number, domainUrl = sites.pages) => ({
    id,
    bizType,
    level,
    domainUrl,
    status: 1,
  })
  // The addresses expire 86,400,000 ms, or 24 hours, after the request.
  return {
    expireTime: Date.now() + 86_400_000,
    result: [createDomain(1, 1, 1, origins[0]), createDomain(2, 1, 2, origins[1]), createDomain(3, 2, 1), createDomain(4, 4, 1)],
  }
}
