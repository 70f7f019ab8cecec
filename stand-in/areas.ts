import { account } from './account'
import { chatAccounts } from './chatAccounts'
import { chatPages } from './chatPages'
import { courses } from './courses'
import { customers } from './customers'
import { dictionaries } from './dictionaries'
import { feedback } from './feedback'
import { foundation } from './foundation'
import { leads } from './leads'
import { legalTools } from './legalTools'
import { legalWork } from './legalWork'
import { market } from './market'
import { messages } from './messages'
import { noticeArea } from './notices'
import { posters } from './posters'
import { resources } from './resources'
import { selling } from './selling'
import { shop } from './shop'
import { speech } from './speech'
import { statistics } from './statistics'
import { storage } from './storage'
import { studio } from './studio'
import { vendors } from './vendors'
import { visits } from './visits'
import type { Area } from './World'
import { webPages } from './webPages'
import { workbench } from './workbench'

/** Each area handles the paths of one part of the app. */
export const areas: Area[] = [
  account,
  chatAccounts,
  chatPages,
  courses,
  customers,
  dictionaries,
  feedback,
  foundation,
  leads,
  legalTools,
  legalWork,
  market,
  messages,
  noticeArea,
  posters,
  resources,
  selling,
  shop,
  speech,
  statistics,
  storage,
  studio,
  vendors,
  visits,
  webPages,
  workbench,
]
