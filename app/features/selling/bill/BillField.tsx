import { observer } from 'mobx-react-lite'
import { useEffect, useRef } from 'react'
import type { InputProps } from '../../../ui/fields/Input'
import { buildTextField } from '../../../ui/forms/buildTextField'
import { buildTitle } from '../../../ui/forms/buildTitle'
import type { Field, Kind } from './Bill'
import type { DeliveryOrderController } from './DeliveryOrderController'
import type { PartProps } from './PartProps'

interface BillFieldProps extends PartProps, Omit<InputProps, 'hintText' | 'height'> {
  field: Field
  title: string
  hint: string
  must?: boolean
}

/** A field of the bill. The one that keeps it from going out comes into sight, and is marked. */
export const BillField = observer(function BillField({ controller, kind, field, title, hint, must = true, ...input }: BillFieldProps) {
  const place = useFaultyPlace(controller, kind, field)
  return (
    <div ref={place}>
      {buildTitle(title, { hasStar: must })}
      {buildTextField(hint, { ...input, 'aria-invalid': isFaulty(controller, kind, field) || undefined })}
    </div>
  )
})

export const isFaulty = (controller: DeliveryOrderController, kind: Kind, field: Field) =>
  controller.kind === kind && controller.faultyField === field

/** For what stands in the place of a field. */
export function useFaultyPlace(controller: DeliveryOrderController, kind: Kind, field: Field) {
  const place = useRef<HTMLDivElement>(null)
  const attempt = isFaulty(controller, kind, field) ? controller.attempts : 0
  useEffect(() => {
    if (attempt) place.current?.scrollIntoView({ block: 'center', behavior: 'smooth' })
  }, [attempt])
  return place
}
