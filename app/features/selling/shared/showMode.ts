import { StorageManager } from '../../../core/account/StorageManager'

/** The display mode as a request parameter, because the back end returns other figures in this mode. */
export const showMode = () => (StorageManager.attractInvestmentShowMode ? 1 : 0)
