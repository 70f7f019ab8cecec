import { type BaseController, inBackground } from '../../../core/BaseController'
import { AiServiceEntity } from '../../../records/digitalHuman'
import { list } from '../../../records/mapping'

/** Who clones: type "1" figures, "3" voices. */
export const servicesOf = (controller: BaseController<any>, type: string) =>
  controller.answerOf(list(AiServiceEntity), `/appapi/platformService/getList//${encodeURIComponent(type)}`, inBackground)
