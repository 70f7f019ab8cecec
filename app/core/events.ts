import type { Conversation } from '../platform/chat'
import { Signal } from '../platform/signal'

/**
 * Events between features that don't know each other. Each listener runs separately after `fire` has returned, so that an error
 * in one does not affect the others.
 */
export class AppEvent<T> extends Signal<T> {
  override fire(value: T) {
    for (const handler of this.handlers) queueMicrotask(() => this.handlers.includes(handler) && handler(value))
  }
}

/** The user accepted the privacy terms. */
export const AgreePrivacy = new AppEvent<'agree'>()
/** The back end has rejected the login. The value is its message. */
export const LoginInvalid = new AppEvent<string | null>()
/** The user has signed out, or another one has logged in. Listeners delete data of the account that is not in `accountStore`. */
export const AccountEnd = new AppEvent<void>()
export const LoginSuccess = new AppEvent<'loginSuccess' | 'refreshUserInfo'>()
/** `compelUpdate`: the back end demands a newer version. `versionUpdate`: the user checks for one. */
export const CheckVersionUpdate = new AppEvent<'compelUpdate' | 'versionUpdate'>()
/** The app went to the background, or came back. Coming back from a permission prompt does not count. */
export const QLYAppLifecycleState = new AppEvent<'paused' | 'resumed'>()
export const PaySuccess = new AppEvent<'success'>()
export const ImRefresh = new AppEvent<'imUpdate' | 'serviceImRefresh'>()
export const ImTabRefresh = new AppEvent<'refresh'>()
/** Another bottom tab was selected. Nothing listens to this event yet. */
export const RefreshLegalList = new AppEvent<'refresh'>()
/** The contract of a group was confirmed, or the confirmation was withdrawn. */
export const RefreshContractSure = new AppEvent<'refresh'>()
/** A web page has asked the app to go back. It may have changed data, so lists refresh. */
export const JsBackRefreshData = new AppEvent<'refresh'>()
/** The open pages may show outdated data, for example because a change was refused, or has ended after the user left its page. */
export const StaleData = new AppEvent<void>()
/** The main page has to select its first tab. */
export const GoHome = new AppEvent<'goHome'>()
/** An account has logged in to the chat service: 0 is the user's own, 1 to 6 are the shared customer-service accounts. */
export const ImLoginAccount = new AppEvent<{ imIndex: number }>()
/** The user has tapped the notification of a conversation. */
export const ImEnter = new AppEvent<Conversation>()
/** Sending a chat message has ended: 0 means that it was sent, -1 that sending has failed. */
export const ImMessageSendSuccess = new AppEvent<{ result: 0 | -1 }>()
/** The user sends a big file to a group. The app uploads the file, not the chat service. */
export const SendBigFile = new AppEvent<{ filePath: string; groupID: string }>()
