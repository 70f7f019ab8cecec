import { boolean, integer, isObject, type Kind, text } from '../../records/mapping'

const successCode = 200
const singleValues: Kind<any>[] = [text, boolean, integer]

/** What every request ends in: the back end's envelope, with its data read into what was asked for. */
export class BaseResponse<T> {
  code: number | null = null
  msg: string | null = null
  /** The data, when it was an object or a list that could be read, or the single value that was asked for. */
  result: T | null = null
  /** The data, when it was a text. */
  dataString: string | null = null
  /** The data, when it was a truth value. */
  dataBool: boolean | null = null
  /** The data, when it was a whole number. */
  dataInt: number | null = null
  /** The whole answer, where a path has no envelope. */
  body: unknown = null
  /** No answer came, though the request may have arrived. */
  isLost = false
  /** The storage took the upload. */
  ossSuccess = false
  /** The data counts, whatever the code says. */
  hasDataOnly = false

  constructor(values: Partial<BaseResponse<T>> = {}) {
    Object.assign(this, values)
  }

  get succeeded() {
    return this.code === successCode || (this.hasDataOnly && (this.code === null || this.result !== null))
  }

  /** The same answer, with something else made of its data. */
  map<Made>(make: (result: T | null) => Made): BaseResponse<Made> {
    const { succeeded, code, msg, result } = this
    return new BaseResponse<Made>({ code, msg, result: succeeded ? make(result) : null })
  }

  /** Raises an error when the answer is none of the back end's. */
  static fromJson<T>(kind: Kind<T>, json: unknown): BaseResponse<T> {
    if (!isObject(json)) throw new TypeError('the answer is no object')
    const { code = null, msg = null, data = null } = json
    if (code !== null && !Number.isInteger(code)) throw new TypeError('code is no whole number')
    if (msg !== null && typeof msg !== 'string') throw new TypeError('msg is no text')
    const response = new BaseResponse<T>({ code, msg })
    if (singleValues.includes(kind)) response.result = kind.fromJson(data)
    if (typeof data === 'string') response.dataString = data
    else if (typeof data === 'boolean') response.dataBool = data
    else if (Number.isInteger(data)) response.dataInt = data
    else if (typeof data === 'object' && data !== null) {
      const isDamaged = Array.isArray(data) && data.some(isObject) && !data.every(isObject)
      if (isDamaged && response.succeeded) throw new TypeError('the list holds something that is no object')
      const result = kind.fromJson(data)
      response.result = Array.isArray(result) && !Array.isArray(data) ? null : result
    }
    return response
  }
}
