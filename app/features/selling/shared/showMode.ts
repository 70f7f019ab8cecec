import { StorageManager } from '../../../core/account/StorageManager'

/** The display mode, as the back end is told of it. */
export const showMode = () => (StorageManager.attractInvestmentShowMode ? 1 : 0)
