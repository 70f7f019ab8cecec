import type { RouteTable } from '../../core/navigator'
import { consultationRoutes } from './consultation/routes'
import { chatPageRoutes } from './page/routes'
import { peopleRoutes } from './people/routes'
import { chatRecordRoutes } from './records/routes'
import { chatTabRoutes } from './tabs/routes'

/** Each folder names its own pages. */
export const chatRoutes: RouteTable = {
  ...chatPageRoutes,
  ...consultationRoutes,
  ...peopleRoutes,
  ...chatRecordRoutes,
  ...chatTabRoutes,
}
