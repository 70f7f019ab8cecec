import type { Content } from '../../../app/platform/chat/protocol'

/** Who speaks, by place among the speakers; what; and how many minutes after the one before. */
export type Line = [speaker: number, said: string | Content, minutes?: number]
