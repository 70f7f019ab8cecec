import { openSheet, sheetButton } from './openSheet'

/** Tells the user that files could not be stored. */
export const showStorageFull = (what: string) => openSheet(`手机存储已满或不可用，${what}未能添加`, sheetButton('知道了', 'ok')).closed
