/*
 * Builds the studio's routes around one Studio object, which all groups but the fixed files share.
 * A figure or payment added by one group is therefore visible to the others at once.
 */
import { Hono } from 'hono'
import type { Area } from '../World'
import { accounts } from './accounts'
import { cardCodes } from './cardCodes'
import { digitalHumans } from './digitalHumans'
import { addExampleStudioData, addPublicVoices } from './exampleStudioData'
import { files } from './files'
import { Studio } from './Studio'
import { sales } from './sales'
import { videos } from './videos'
import { voices } from './voices'
import { writing } from './writing'

/** The studio, where users clone their face and voice, and let them speak texts in videos. */
export const studio: Area = (world) => {
  const studio = new Studio(world)
  // Comes before the users' data, so the public voices end up behind the users' own in the list.
  addPublicVoices(studio)
  for (const user of world.people.users) addExampleStudioData(studio, user)
  return new Hono()
    .route('/', digitalHumans(studio))
    .route('/', voices(studio))
    .route('/', videos(studio))
    .route('/', writing(studio))
    .route('/', accounts(studio))
    .route('/', sales(studio))
    .route('/', cardCodes(studio))
    .route('/', files(world))
}
