import type { Content } from '../../../app/platform/chat/protocol'

/** A message of an example chat: the speaker's index, the content, and the minutes since the previous message. */
export type ExampleMessage = [speaker: number, said: string | Content, minutes?: number]
