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
  /** Has shown who they are. */
  isRealname: boolean
  /** "1" under review, "2" passed; as what is told by `autherizedUserType`: "1" a person, "2" a lawyer. */
  autherizedStatus: string
  autherizedUserType: string
  /** What is in the wallet, in yuan. */
  usableMoney: number
}

const agent = 1
const director = 2
const lawyer = 3

export const userDetails = (index: number): UserDetails => ({
  suid: 9001 + index,
  createTime: `2024-0${index + 3}-18 09:30:00`,
  enableLogin: true,
  isMerchants: index === agent,
  isTenant: false,
  isbillLading: index === agent || index === director,
  showReport: index === director,
  isRealname: index !== agent,
  autherizedStatus: index === agent ? '0' : '2',
  autherizedUserType: index === lawyer ? '2' : '1',
  usableMoney: 0,
})
