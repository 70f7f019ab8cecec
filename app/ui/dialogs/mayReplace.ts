import { showSelectDialogNew } from './showSelectDialogNew'

interface Rewriting<Now> {
  /** What the user began with. */
  before: string
  written: string
  /** What the back end has now; false where it can't say, of which the user has been told. */
  read: () => Promise<Now | false>
  textOf: (now: Now) => string
}

const nothing = '（空）'

/**
 * Asked before a text is saved that several people write. Where somebody else has changed it since the user began, the user
 * sees both, and answers whether their own takes its place.
 */
export async function mayReplace<Now>({ before, written, read, textOf }: Rewriting<Now>): Promise<boolean> {
  const now = await read()
  if (now === false) return false
  const present = textOf(now)
  if (present === before || present === written) return true
  const isSure = await showSelectDialogNew(`现在的内容：\n${present || nothing}\n\n您的内容：\n${written || nothing}`, {
    title: '内容已被他人修改',
    sureText: '替换',
  })
  return isSure && mayReplace({ before: present, written, read, textOf }) // others may write on while the question stands
}
