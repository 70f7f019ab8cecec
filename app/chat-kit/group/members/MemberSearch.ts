import { computed, observableRef } from 'mobx'
import { debounce } from '../../../core/helpers/debounce'
import type { Member } from '../../../platform/chat'
import type { KitGroup } from '../../models/KitGroup'

const pauseMs = 300

/** A group's members, or those whom a search has found. */
export class MemberSearch {
  @observableRef accessor text = ''
  /** null without a search. */
  @observableRef private accessor found: Member[] | null = null

  constructor(private readonly group: KitGroup) {}

  /** As they are now, without those who have gone since. */
  @computed get members(): Member[] {
    return this.found?.flatMap((member) => this.group.present(member) ?? []) ?? this.group.members
  }

  search = (text: string) => {
    this.text = text
    if (text) this.ask(text)
    else this.found = null
  }

  /** Only the answer to what stands there now counts. */
  private ask = debounce(async (text: string) => {
    if (text !== this.text) return
    const found = await this.group.searchGroupMember(text)
    if (text === this.text) this.found = found
  }, pauseMs)
}
