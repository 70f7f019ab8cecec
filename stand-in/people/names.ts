const surnames = '王李张刘陈杨赵黄周吴徐孙胡朱高林何郭马罗'
const givenNames = '伟 芳 娜 敏 静 丽 强 磊 军 洋 勇 艳 杰 娟 涛 明 超 秀兰 霞 平 建华 桂英 志远'.split(' ')

/** The first index for each kind of people, so that no name is used twice. */
const firstIndexes = { customer: 0, marketLawyer: 120, dealer: 140, cardUser: 210, lead: 230 }

export function personName(kind: keyof typeof firstIndexes, index: number) {
  const nameIndex = firstIndexes[kind] + index
  return surnames[nameIndex % surnames.length]! + givenNames[(nameIndex * 7) % givenNames.length]
}

const middles = '子雨浩嘉欣思文宇佳晓俊梓'
const ends = '豪涵琪轩宁远悦鹏辰颖彤诚博'

/** Uses more characters than `personName`, because there are thousands of colleagues. */
export const colleagueName = (index: number) =>
  surnames[index % surnames.length]! + middles[index % middles.length]! + ends[Math.floor(index / middles.length) % ends.length]!
