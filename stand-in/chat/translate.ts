/** A few phrases in place of a translation service. */
const phrases: [chinese: string, english: string][] = [
  ['您好', 'hello'],
  ['谢谢', 'thank you'],
  ['早上好', 'good morning'],
  ['再见', 'goodbye'],
  ['请', 'please'],
  ['合同', 'contract'],
  ['律师函', "lawyer's letter"],
  ['律师', 'lawyer'],
  ['法院', 'court'],
  ['证据', 'evidence'],
  ['付款', 'payment'],
  ['发票', 'invoice'],
  ['客户', 'customer'],
  ['公司', 'company'],
  ['明天', 'tomorrow'],
  ['今天', 'today'],
  ['会议', 'meeting'],
  ['文件', 'file'],
  ['签字', 'sign'],
  ['确认', 'confirm'],
]

/** Translates the known phrases and leaves the rest unchanged. */
export function translate(text: string, language: string): string {
  if (language.startsWith('zh'))
    return phrases.reduce((result, [chinese, english]) => result.replace(new RegExp(`\\b${english}\\b`, 'gi'), chinese), text)
  return phrases
    .reduce((result, [chinese, english]) => result.replaceAll(chinese, ` ${english} `), text)
    .replace(/ {2,}/g, ' ')
    .trim()
}
