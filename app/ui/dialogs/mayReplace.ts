import { showSelectDialogNew } from './showSelectDialogNew'

interface Rewriting {
  /** What the user began with. */
  before: string
  written: string
  /** What the back end has now. */
  present: string
}

const nothing = '（空）'

/**
 * Asked before a text is saved that several people write. Where somebody else has changed it since the user began, the user
 * sees both, and answers whether their own takes its place.
 */
export async function mayReplace({ before, written, present }: Rewriting): Promise<boolean> {
  if (present === before || present === written) return true
  return showSelectDialogNew(`现在的内容：\n${present || nothing}\n\n您的内容：\n${written || nothing}`, {
    title: '内容已被他人修改',
    sureText: '替换',
  })
}
