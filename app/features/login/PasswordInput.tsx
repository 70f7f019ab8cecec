import { useState } from 'react'
import { FieldButton } from '../../ui/fields/FieldButton'
import { Input, type InputProps } from '../../ui/fields/Input'

/** A password field with a button to show the text. */
export function PasswordInput({ autoComplete = 'current-password', ...input }: InputProps) {
  const [isObscure, setIsObscure] = useState(true)
  // Chinese fonts draw the dots small and far apart.
  const fontFamily = isObscure && input.value ? 'Roboto, Arial' : undefined
  return (
    <>
      <Input {...input} keyboardType="password" autoComplete={autoComplete} obscureText={isObscure} style={{ fontFamily }} />
      {input.value && <FieldButton kind={isObscure ? 'show' : 'hide'} onTap={() => setIsObscure(!isObscure)} />}
    </>
  )
}
