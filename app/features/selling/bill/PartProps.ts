import type { SaleKind } from './Bill'
import type { DeliveryOrderController } from './DeliveryOrderController'

/** The props that all parts of the form have in common. */
export interface PartProps {
  controller: DeliveryOrderController
  kind: SaleKind
}
