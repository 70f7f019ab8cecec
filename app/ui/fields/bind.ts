/** A text that a field shows and changes. */
export interface TextValue {
  readonly value: string
  onChange: (text: string) => void
}

type TextKey<Owner> = { [Key in keyof Owner]-?: Owner[Key] extends string | null | undefined ? Key : never }[keyof Owner]

/** Binds a field to a text of a controller or a record: `<CustomTextField {...bind(controller, 'phone')} />`. */
export function bind<Owner extends object>(owner: Owner, key: TextKey<Owner>): TextValue {
  return {
    get value() {
      return (owner[key] as string | null | undefined) ?? ''
    },
    onChange(text) {
      owner[key] = text as Owner[typeof key]
    },
  }
}
