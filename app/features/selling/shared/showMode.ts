import { StorageManager } from '../../../core/account/StorageManager'

/** The display mode as a request parameter. */
export const showMode = () => (StorageManager.attractInvestmentShowMode ? 1 : 0)
