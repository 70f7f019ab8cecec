import { CommonConfigEntity } from '../../records/configuration'
import { OssEntity } from '../../records/files'
import { any, list, type Schema, text } from '../../records/mapping'
import { PermissionListEntity } from '../../records/permissions'
import { LoginHistoryEntity, NewTokenEntity } from '../../records/user'
import { StorageManager } from '../account/StorageManager'
import { showLoadingDuring } from '../pages/showLoadingDuring'
import { showErrorToast, showTextToast } from '../pages/toast'
import type { BaseResponse } from './BaseResponse'
import { QLYNetwork, type RequestOptions } from './QLYNetwork'

/** Sends a request, and shows a toast if it fails. */
const request = <T>(schema: Schema<T>, path: string, options: RequestOptions = {}): Promise<BaseResponse<T>> =>
  QLYNetwork.request(schema, path, { method: 'post', onFail: () => showErrorToast('请求失败'), ...options })

/** Requests that several features share. */
export const CommonRequest = {
  async getCommonConfig(): Promise<CommonConfigEntity | null> {
    const params = { versionsCode: StorageManager.appInfoEntity?.versionCode ?? null, appChannel: 'xiaomi' }
    const { succeeded, result } = await request(CommonConfigEntity, '/publicApi/sys/getCommonConfig', { params })
    if (!succeeded) return null
    StorageManager.commonConfigEntity = result
    StorageManager.isUseLawMarket = result?.isUseLawMarket ?? null
    StorageManager.lawMarketHint = result?.lawMarketHint ?? null
    return result
  },

  /** Keeps the stored permissions if the response has no list. */
  async getPermissionList(options?: Pick<RequestOptions, 'onFail'>): Promise<PermissionListEntity | null> {
    const { succeeded, result } = await request(PermissionListEntity, '/appapi/appUser/getPermissionList', options)
    if (!succeeded) return null
    if (result?.visibleList) void StorageManager.setPermissionList(result)
    return result
  },

  /** Fetches and stores new credentials for the user's chat account. */
  async getImNewToken(): Promise<boolean> {
    if (!StorageManager.isLoggedIn) return false
    const { succeeded, result } = await request(NewTokenEntity, '/appapi/appUser/getImToken')
    if (succeeded && result) await StorageManager.updateUser({ imUserId: result.imAccountNo, imUserSig: result.imAccountSig })
    return succeeded
  },

  /** Returns a signed URL of a file in private storage, or '' if there is none. */
  async getChatPrivateDownloadUrl(url: string): Promise<string> {
    const { dataString } = await QLYNetwork.request(text, '/appapi/common/getDownloadUrl', { method: 'post', params: { url } })
    return dataString ?? ''
  },

  async getGroupFileMsgUrl(groupId: string, msgSeq: string): Promise<string> {
    const queryParams = { groupId, msgSeq }
    const { dataString } = await QLYNetwork.request(text, '/appapi/chatGroup/getGroupFileMsgUrl', { queryParams })
    return dataString ?? ''
  },

  async getOssDataHuman(resourceType: number): Promise<OssEntity | null> {
    return (await showLoadingDuring(request(OssEntity, '/appapi/humanCommon/ossAuthorization', { params: { resourceType } }))).result
  },

  async getLoginHistory(): Promise<LoginHistoryEntity[] | null> {
    return (await request(list(LoginHistoryEntity), '/publicApi/login/getLoginHistory', { method: 'get' })).result
  },

  async removeHistory(mobile: string | null): Promise<boolean> {
    const { succeeded, msg } = await request(any, '/publicApi/login/removeHistory', { params: { mobile } })
    if (succeeded) showTextToast(msg || '操作成功')
    return succeeded
  },
}
