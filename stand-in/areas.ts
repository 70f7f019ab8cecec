import { account } from './account'
import type { Area } from './backEnd'
import { chatAccounts } from './chatAccounts'
import { customers } from './customers'
import { feedback } from './feedback'
import { foundation } from './foundation'
import { legalTools } from './legalTools'
import { messages } from './messages'
import { noticeArea } from './notices'
import { posters } from './posters'
import { storage } from './storage'
import { visits } from './visits'
import { webPages } from './webPages'
import { workbench } from './workbench'

/** Each area answers the paths of one part of the app. */
export const areas: Area[] = [
  feedback,
  foundation,
  account,
  chatAccounts,
  customers,
  legalTools,
  messages,
  noticeArea,
  posters,
  storage,
  visits,
  webPages,
  workbench,
]
