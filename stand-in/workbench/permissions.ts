/** Names of the app's entries, by the permission that shows them. Tabs have no name here. */
const names: Record<string, string> = {
  intention_sea: '意向公海',
  client_clue: '客户线索',
  lawyer_market: '律师协作',
  human: '数字人',
  classroom: '高手课堂',
  mall: '商城',
  paymentCode: '付款码',
  resource_library: '资源库',
  marketing_template: '营销模版',
  acceptOrders: 'IT解决方案',
}
/** Paths of the web pages that some entries open. A path can contain the user's id. */
const pages: Record<string, (userId: string) => string> = {
  acceptOrders: () => '/h5/it_solutions',
  paymentCode: (userId) => `/h5/payment_code/${userId}`,
}

export const allPermissionKeys = Object.keys(names)

export const permissionsOf = ({ permissions, userId }: { permissions: string[]; userId: string }, origin: string) =>
  permissions.map((key) => ({ key, name: names[key] ?? key, url: pages[key] ? origin + pages[key](userId) : '' }))
