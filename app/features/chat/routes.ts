import type { RouteTable } from '../../core/pages/navigator'
import { chatPageRoutes } from './chatPage/routes'
import { consultationRoutes } from './consultation/routes'
import { peopleRoutes } from './people/routes'
import { chatRecordRoutes } from './records/routes'
import { serviceGroupRoutes } from './serviceGroup/routes'
import { chatTabRoutes } from './tabs/routes'

/** All pages of this feature. Each folder declares its own. */
export const chatRoutes = {
  ...chatPageRoutes,
  ...serviceGroupRoutes,
  ...consultationRoutes,
  ...peopleRoutes,
  ...chatRecordRoutes,
  ...chatTabRoutes,
} satisfies RouteTable
