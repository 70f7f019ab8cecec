import { mayUse } from '../../../core/account/mayUse'

export const mayKeepEvidence = () => mayUse('evidence') || mayUse('agent_evidence')
