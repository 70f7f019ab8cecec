import { boolean, integer, isObject, type Schema, text } from '../../records/mapping'

const successCode = 200
const singleValueSchemas: Schema<any>[] = [text, boolean, integer]

/** The result of every request: the back end's envelope (`code`, `msg`, `data`) with parsed data. */
export class BaseResponse<T> {
  code: number | null = null
  msg: string | null = null
  /** The parsed data, if it is an object, a list, or a single value of the requested type. */
  result: T | null = null
  /** The data, if it is a string. */
  dataString: string | null = null
  /** The data, if it is a boolean. */
  dataBool: boolean | null = null
  /** The data, if it is an integer. */
  dataInt: number | null = null
  /** The whole response body, for paths without an envelope. */
  body: unknown = null
  /** No valid response came, but the back end may have processed the request. */
  isLost = false
  /** The upload to the file storage succeeded. */
  ossSuccess = false
  /** True for paths where any data means success, even with an error code. */
  hasDataOnly = false

  constructor(values: Partial<BaseResponse<T>> = {}) {
    Object.assign(this, values)
  }

  get succeeded() {
    return this.code === successCode || (this.hasDataOnly && (this.code === null || this.result !== null))
  }

  /** Returns a copy with a converted `result`, or with null on failure. */
  map<Converted>(convert: (result: T | null) => Converted): BaseResponse<Converted> {
    const { succeeded, code, msg, result } = this
    return new BaseResponse<Converted>({ code, msg, result: succeeded ? convert(result) : null })
  }

  /** Throws if the JSON is not the back end's envelope. */
  static fromJson<T>(schema: Schema<T>, json: unknown): BaseResponse<T> {
    if (!isObject(json)) throw new TypeError('the response is no object')
    const { code = null, msg = null, data = null } = json
    if (code !== null && !Number.isInteger(code)) throw new TypeError('code is no whole number')
    if (msg !== null && typeof msg !== 'string') throw new TypeError('msg is no text')
    const response = new BaseResponse<T>({ code, msg })
    if (singleValueSchemas.includes(schema)) response.result = schema.fromJson(data)
    if (typeof data === 'string') response.dataString = data
    else if (typeof data === 'boolean') response.dataBool = data
    else if (Number.isInteger(data)) response.dataInt = data
    else if (typeof data === 'object' && data !== null) {
      const isDamaged = Array.isArray(data) && data.some(isObject) && !data.every(isObject)
      if (isDamaged && response.succeeded) throw new TypeError('the list holds something that is no object')
      const result = schema.fromJson(data)
      response.result = Array.isArray(result) && !Array.isArray(data) ? null : result
    }
    return response
  }
}
