import { ChatCode, type ChatResponse, failure, success } from './protocol/response'

interface OutgoingCall {
  type: 'video' | 'audio'
  userIDs: string[]
  groupID: string
}

/** Simulates voice and video calls. They use a service of their own, not the chat service. */
export const callingService = {
  isPresent: async (): Promise<ChatResponse<boolean>> => success(true),

  /** Resolves when the call is over. */
  async call({ type, userIDs }: OutgoingCall): Promise<ChatResponse> {
    const { chooseOutcome } = await import('../simulation/chooseOutcome')
    const title = type === 'video' ? '模拟视频通话' : '模拟语音通话'
    const text = userIDs.length > 1 ? `正在呼叫${userIDs.length}人` : '正在呼叫对方'
    const outcome = await chooseOutcome(title, { ended: '结束通话', failed: '呼叫失败', cancelled: '取消呼叫' }, { text })
    return outcome === 'failed' ? failure(ChatCode.disconnected, '呼叫失败') : success(undefined)
  },
}
