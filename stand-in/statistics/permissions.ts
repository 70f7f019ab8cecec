/** Permissions for the boards of the statistics tab, and for their cards. */
export const boardPermissions = {
  sales: [
    'sale_board',
    'partner_board',
    'channel_board',
    'app_getHomeDataGather',
    'app_performanceDetail',
    'app_barStatistics',
    'app_loadUiData',
    'data_link_relative',
  ],
  operations: ['operation_board', 'app_probably', 'app_totalDate', 'app_detail'],
  mediation: ['mediate_board', 'app_returnedMoney', 'app_lawCase', 'app_personnel'],
  legal: ['legal_board', 'app_managementData', 'app_serverStatistics'],
}
