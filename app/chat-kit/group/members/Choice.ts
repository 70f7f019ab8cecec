import { computed, observableShallow } from 'mobx'

/** Who is ticked in a list, by id: it outlives a search and a reload, and forgets who can't be chosen any more. */
export class Choice<Person extends { userID: string }> {
  @observableShallow private accessor ticked = new Map<string, Person>()

  constructor(
    /** The person as they are now; nothing for one who can't be chosen any more. */
    private readonly present: (person: Person) => Person | undefined,
    private readonly maxSelectNum = Number.POSITIVE_INFINITY,
  ) {}

  /** In the order of ticking. */
  @computed get people(): Person[] {
    return [...this.ticked.values()].flatMap((person) => this.present(person) ?? [])
  }

  has = (person: Person) => this.ticked.has(person.userID) && this.present(person) !== undefined

  toggle = (person: Person) => {
    const isTicked = this.has(person)
    this.ticked.delete(person.userID)
    if (!isTicked && this.people.length < this.maxSelectNum) this.ticked.set(person.userID, person)
  }
}
