/** What a user's account holds beside who they are. */
export interface UserDetails {
  suid: number
  createTime: string
  /** A text message's code is enough to log in. */
  enableLogin: boolean
  /** Works in investment promotion. */
  isMerchants: boolean
  /** Belongs to a firm that has rented the platform, and sees nothing but its figures. */
  isTenant: boolean
  /** These two together open the personnel reports. */
  isbillLading: boolean
  showReport: boolean
}

const agent = 1
const director = 2

export const userDetails = (index: number): UserDetails => ({
  suid: 9001 + index,
  createTime: `2024-0${index + 3}-18 09:30:00`,
  enableLogin: true,
  isMerchants: index === agent,
  isTenant: false,
  isbillLading: index === agent || index === director,
  showReport: index === director,
})
