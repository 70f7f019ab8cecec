import { hasPermission } from '../../../core/account/hasPermission'

export const canSaveEvidence = () => hasPermission('evidence') || hasPermission('agent_evidence')
