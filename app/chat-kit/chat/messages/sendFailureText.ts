import { ChatCode } from '../../../platform/chat'

/** Errors that the sender can understand or correct. */
const failureTexts: Record<number, string> = {
  [ChatCode.wrongValues]: '内容过长或有误，请修改后再发',
  [ChatCode.noFile]: '文件已不在手机上',
  [ChatCode.timeout]: '网络不佳，请重发',
  [ChatCode.disconnected]: '网络不佳，请重发',
  [ChatCode.notMember]: '您已不在该群',
  [ChatCode.noSuchGroup]: '群聊已解散',
  [ChatCode.groupGone]: '群聊已解散',
  [ChatCode.muted]: '您已被禁言',
  [ChatCode.noSuchUser]: '对方账号已注销',
  [ChatCode.blackListed]: '对方拒收了您的消息',
  [ChatCode.textRefused]: '含敏感内容，请修改后再发',
  [ChatCode.textRefusedByReview]: '含敏感内容，请修改后再发',
}

/** Returns why a message could not be sent. Other errors are shown with their code, for support. */
export const sendFailureText = (code: number | undefined) => (code === undefined ? '' : (failureTexts[code] ?? `发送失败（${code}）`))
