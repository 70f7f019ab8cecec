import { computed, observableRef } from 'mobx'
import { debounce } from '../../../core/helpers/debounce'
import type { Member } from '../../../platform/chat'
import type { KitGroup } from '../../models/KitGroup'

const searchDelayMs = 300

/** All members of a group, or the results of a search. */
export class MemberSearch {
  @observableRef accessor text = ''
  /** null without a search. */
  @observableRef private accessor results: Member[] | null = null

  constructor(private readonly group: KitGroup) {}

  /** The members to show: with their current data, and without those who have left since. */
  @computed get members(): Member[] {
    return this.results?.flatMap((member) => this.group.currentDataOf(member) ?? []) ?? this.group.members
  }

  search = (text: string) => {
    this.text = text
    if (text) this.searchSoon(text)
    else this.results = null
  }

  /** Ignores results if the text has changed meanwhile. */
  private searchSoon = debounce(async (text: string) => {
    if (text !== this.text) return
    const results = await this.group.searchGroupMember(text)
    if (text === this.text) this.results = results
  }, searchDelayMs)
}
