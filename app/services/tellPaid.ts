import { LoginSuccess, PaySuccess } from '../core/events'

/** Lets the open screens show what the payment has changed; whether an order is paid, the back end decides. */
export function tellPaid() {
  PaySuccess.fire('success')
  LoginSuccess.fire('refreshUserInfo')
}
