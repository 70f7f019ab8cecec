import type { Conversation } from '../platform/chat'
import { Signal } from '../platform/signal'

/**
 * What features tell each other without knowing each other. Those who listen now are told after the firing code has
 * returned, each by itself, so that an error in one of them costs the others nothing.
 */
export class AppEvent<T> extends Signal<T> {
  override fire(value: T) {
    for (const handler of this.handlers) queueMicrotask(() => this.handlers.includes(handler) && handler(value))
  }
}

/** The user accepted the privacy terms. */
export const AgreePrivacy = new AppEvent<'agree'>()
/** The back end no longer takes the login, and says why. */
export const LoginInvalid = new AppEvent<string | null>()
/**
 * An account has ended on this phone, by signing out or because another one has come. Whoever keeps something of it
 * outside `accountStore`, in memory or elsewhere, forgets that now.
 */
export const AccountEnd = new AppEvent<void>()
export const LoginSuccess = new AppEvent<'loginSuccess' | 'refreshUserInfo'>()
/** `compelUpdate`: the back end insists on a newer version. `versionUpdate`: the user asked whether there is one. */
export const CheckVersionUpdate = new AppEvent<'compelUpdate' | 'versionUpdate'>()
/** The app went to the background, or came back from there and not from a permission prompt. */
export const QLYAppLifecycleState = new AppEvent<'paused' | 'resumed'>()
export const PaySuccess = new AppEvent<'success'>()
export const ImRefresh = new AppEvent<'imUpdate' | 'serviceImRefresh'>()
export const ImTabRefresh = new AppEvent<'refresh'>()
/** A chat tab was opened: its conversations are read again. */
export const RefreshLegalList = new AppEvent<'refresh'>()
export const RefreshContractSure = new AppEvent<'refresh'>()
/** The user comes back from a web page, where much of what lists show can be changed. */
export const JsBackRefreshData = new AppEvent<'refresh'>()
/** A change has ended behind the user's back, or was refused: the page where they are by now shows how things stood before. */
export const LateChange = new AppEvent<void>()
/** Back to the shell's first tab. */
export const GoHome = new AppEvent<'goHome'>()
/** One of the chat accounts of the service seats logged in. */
export const ImLoginAccount = new AppEvent<{ imIndex: number }>()
/** A tapped notification asks for its conversation. */
export const ImEnter = new AppEvent<Conversation>()
/** 0: a chat message was sent; -1: it was not. */
export const ImMessageSendSuccess = new AppEvent<{ result: 0 | -1 }>()
/** A big file or a large video is to be sent to a group from this path. */
export const SendBigFile = new AppEvent<{ filePath: string; groupID: string }>()
