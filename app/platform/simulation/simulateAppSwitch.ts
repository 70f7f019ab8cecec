import { lifecycleChanged } from '../app'

/** Runs `visit` as if the user were in another app, with this one in the background. */
export async function simulateAppSwitch<Data>(visit: () => Promise<Data>): Promise<Data> {
  lifecycleChanged.fire('paused')
  try {
    return await visit()
  } finally {
    lifecycleChanged.fire('resumed')
  }
}
