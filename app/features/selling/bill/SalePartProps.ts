import type { DeliveryOrderController } from './DeliveryOrderController'
import type { SaleKind } from './MembershipSale'

/** The props that all parts of the form have in common. */
export interface SalePartProps {
  controller: DeliveryOrderController
  kind: SaleKind
}
