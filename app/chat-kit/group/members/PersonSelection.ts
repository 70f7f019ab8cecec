import { computed, observableShallow } from 'mobx'

/** The selected people of a list. Survives a search and a reload, but drops people who can't be selected any more. */
export class PersonSelection<Person extends { userID: string }> {
  @observableShallow private accessor selected = new Map<string, Person>()

  constructor(
    /** Returns the current data of a person, or undefined if they can't be selected any more. */
    private readonly findSelectable: (person: Person) => Person | undefined,
    private readonly maxSelectNum = Number.POSITIVE_INFINITY,
  ) {}

  /** In the order of selection. */
  @computed get people(): Person[] {
    return [...this.selected.values()].flatMap((person) => this.findSelectable(person) ?? [])
  }

  has = (person: Person) => this.selected.has(person.userID) && this.findSelectable(person) !== undefined

  toggle = (person: Person) => {
    const isSelected = this.has(person)
    this.selected.delete(person.userID)
    if (!isSelected && this.people.length < this.maxSelectNum) this.selected.set(person.userID, person)
  }
}
