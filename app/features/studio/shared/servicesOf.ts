import { type BaseController, withoutIndicator } from '../../../core/BaseController'
import { AiServiceEntity } from '../../../records/digitalHuman'
import { list } from '../../../records/mapping'

/** The services for cloning: type "1" for looks, "3" for voices. */
export const servicesOf = (controller: BaseController<any>, type: string) =>
  controller.remoteValue(list(AiServiceEntity), `/appapi/platformService/getList//${encodeURIComponent(type)}`, withoutIndicator)
