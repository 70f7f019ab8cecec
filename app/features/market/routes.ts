import type { RouteTable } from '../../core/pages/navigator'

/** Pages of the marketplace where lawyers pass on work. A "bill" is an order that a user has published there. */
export const marketRoutes = {
  '/billIndex': async () => (await import('./BillIndexPage')).BillIndexPage,
  '/collaboratingCentre': async () => (await import('./centre/CollaboratingCentrePage')).CollaboratingCentrePage,
  '/applyForList': async () => (await import('./myOrders/ApplyForListPage')).ApplyForListPage,
  '/billMine': async () => (await import('./personal/BillMinePage')).BillMinePage,
  '/billSet': async () => (await import('./personal/BillSetPage')).BillSetPage,
  '/platformRules': async () => (await import('./personal/PlatformRulesPage')).PlatformRulesPage,
  '/selectBillType': async () => (await import('./publish/SelectBillTypePage')).SelectBillTypePage,
  '/publishBill': async () => (await import('./publish/PublishBillPage')).PublishBillPage,
  '/billOrderDetail': async () => (await import('./order/BillOrderDetailPage')).BillOrderDetailPage,
  '/enlist': async () => (await import('./quote/EnlistPage')).EnlistPage,
  '/enlistLawyerList': async () => (await import('./applicants/EnlistLawyerListPage')).EnlistLawyerListPage,
  '/enlistLawyer': async () => (await import('./applicants/EnlistLawyerPage')).EnlistLawyerPage,
  '/billRefund': async () => (await import('./disputes/BillRefundPage')).BillRefundPage,
  '/billFeedBack': async () => (await import('./disputes/BillFeedBackPage')).BillFeedBackPage,
  '/realAuth': async () => (await import('./authentication/RealAuthPage')).RealAuthPage,
  '/lawyerAuth': async () => (await import('./authentication/LawyerAuthPage')).LawyerAuthPage,
} satisfies RouteTable
