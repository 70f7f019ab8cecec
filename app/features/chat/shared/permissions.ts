import { StorageManager } from '../../../core/StorageManager'

/** Whether the user may use what goes by this key. */
export const mayUse = (key: string) => StorageManager.permissionKeys?.includes(key) ?? false
export const mayKeepEvidence = () => mayUse('evidence') || mayUse('agent_evidence')
