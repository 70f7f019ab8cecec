import { useState } from 'react'
import { FieldButton } from '../../ui/fields/FieldButton'
import { Input, type InputProps } from '../../ui/fields/Input'

/** Dots, until the user wants to see what they have typed. */
export function PasswordInput({ autoComplete = 'current-password', ...input }: InputProps) {
  const [isObscure, setIsObscure] = useState(true)
  // A Chinese font draws its dots small and far apart.
  const fontFamily = isObscure && input.value ? 'Roboto, Arial' : undefined
  return (
    <>
      <Input {...input} keyboardType="password" autoComplete={autoComplete} obscureText={isObscure} style={{ fontFamily }} />
      {input.value && <FieldButton kind={isObscure ? 'show' : 'hide'} onTap={() => setIsObscure(!isObscure)} />}
    </>
  )
}
