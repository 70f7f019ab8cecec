import type { HttpError } from '../../platform/http'
import { readJson } from '../../records/json'

/** The message for a request that got no valid response from the back end. */
export function requestFailureText({ kind, response }: HttpError): string {
  switch (kind) {
    case 'cancelled':
      return ''
    case 'connectTimeout':
    case 'sendTimeout':
    case 'receiveTimeout':
      return '请求超时，请稍后再试'
    case 'badResponse':
      if (response?.status === 200) return '数据解析异常'
      if (response?.status === 404) return '接口地址不存在'
      return messageOf(response?.text) || (response?.status === 413 ? '文件过大' : '服务器异常，请稍后重试')
    default:
      return navigator.onLine ? '网络请求失败' : '网络异常，请检查您的网络'
  }
}

function messageOf(text = ''): string {
  try {
    const { msg } = readJson(text) as { msg?: unknown }
    return typeof msg === 'string' ? msg : ''
  } catch {
    return ''
  }
}
