import { mayUse } from '../../../core/mayUse'

export const mayKeepEvidence = () => mayUse('evidence') || mayUse('agent_evidence')
