import { type BaseController, quietly } from '../../../core/BaseController'
import { any } from '../../../records/mapping'

/** Whether one of the user's digital humans or voices was cloned from this file, whose name is unique. */
export async function hasCloneOf(controller: BaseController<any>, kind: 'figure' | 'voice', address: string): Promise<boolean> {
  const fileName = address.split('/').at(-1)!
  const params = { pageNum: 1, pageSize: 10, isPublicModel: 0, platformServiceId: null }
  const { result } = await controller.readByPost(any, `/appapi/${kind}/list`, { params, ...quietly })
  return result?.records?.some((clone: any) => (clone.videoSourceUrl ?? clone.voiceSourceUrl)?.endsWith(fileName)) ?? false
}
