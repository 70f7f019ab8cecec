import type { RouteTable } from '../../core/pages/navigator'

export const walletRoutes = {
  '/myWallet': async () => (await import('./MyWalletView')).MyWalletView,
  '/withdrawal': async () => (await import('./WithdrawalView')).WithdrawalView,
  '/withdrawalAccount': async () => (await import('./WithdrawalAccountView')).WithdrawalAccountView,
  '/withdrawalRecords': async () => (await import('./WithdrawalRecordsView')).WithdrawalRecordsView,
} satisfies RouteTable
