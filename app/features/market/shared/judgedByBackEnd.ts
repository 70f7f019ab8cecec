import type { Field } from '../../../ui/forms/Form'

/** A form that goes out as it stands, however much is missing: the back end says what it wants. Only what is written and wrong stays. */
export function judgedByBackEnd<F extends Record<string, Field<any>>>(fields: F): F {
  const judged = Object.entries(fields).map(([name, field]) => {
    const faultIn: Field<unknown>['faultIn'] = (value, values) => (value === '' ? undefined : field.faultIn?.(value, values))
    return [name, { ...field, isEmpty: () => false, faultIn }]
  })
  return Object.fromEntries(judged)
}
