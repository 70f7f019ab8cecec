import type { Kind } from './Bill'
import type { DeliveryOrderController } from './DeliveryOrderController'

/** What each part of the form is drawn from. */
export interface PartProps {
  controller: DeliveryOrderController
  kind: Kind
}
