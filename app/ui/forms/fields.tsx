import { checkoutIsNumber } from '../../core/helpers/ToolsUtil'
import type { Picked } from '../../platform/pickers'
import type { Attachment } from '../../services/uploads/Attachment'
import type { Uploader } from '../../services/uploads/uploadRemaining'
import { uploadToBackEnd } from '../../services/uploads/uploadToBackEnd'
import type { Region } from '../address/AddressSelector'
import { regionText, showAddressSelector } from '../address/showAddressSelector'
import type { DatePrecision } from '../dates/DateChoice'
import { type Period, unlimitedPeriod } from '../dates/Period'
import { showDatePicker } from '../dates/showDatePicker'
import { TimeRange } from '../dates/TimeRange'
import type { InputProps } from '../fields/Input'
import { Radio } from '../fields/Radio'
import { AttachmentList } from './AttachmentList'
import { buildRowTextField, RowWithControl } from './buildRowTextField'
import { buildMaxLineTextField, buildTextField } from './buildTextField'
import { buildTitle } from './buildTitle'
import type { Field, FieldToDraw } from './Field'
import styles from './fields.module.css'
import { PickedPhotos } from './PickedPhotos'
import { Switch } from './SwitchRow'

type Options<Value> = Partial<Pick<Field<Value>, 'hint' | 'missing' | 'must' | 'isEmpty' | 'validate' | 'toParams' | 'when' | 'resetBy'>>
/** `unit`: text at the end of a row, such as "元". `clears`: shows a button that clears the field. */
type Typing = Pick<InputProps, 'keyboardType' | 'allowed' | 'maxLength'> & { unit?: string; clears?: boolean }

const rowTitleOptions = { titleColor: 'var(--text)' }

/** Creates any kind of row. `draw` renders all of it, including the title. */
export const field = <Value,>(options: Pick<Field<Value>, 'title' | 'empty' | 'draw'> & Partial<Field<Value>>): Field<Value> => ({
  hint: `请填写${options.title}`,
  must: true,
  isEmpty: (value) => value === options.empty || value === null || value === '',
  ...options,
})

/** A value that is kept with the form, but not shown. It is sent only if `toParams` is given. */
export const hiddenField = <Value,>(empty: Value, options: Options<Value> = {}): Field<Value> =>
  field({ title: '', empty, must: false, toParams: () => ({}), draw: () => null, ...options })

function drawText({ title, hint, must, value, change, aria, look }: FieldToDraw<string>, { unit, clears, ...typing }: Typing = {}) {
  const input = { ...typing, ...aria, value, onChange: change }
  if (look === 'rows') return buildRowTextField(title, hint, { ...rowTitleOptions, ...input, must, unit })
  return (
    <>
      {buildTitle(title, { hasStar: must })}
      {buildTextField(hint, { ...input, clears })}
    </>
  )
}

/** A text field with one line. */
export const text = (
  title: string,
  { keyboardType, allowed, maxLength, unit, clears, ...options }: Options<string> & Typing = {},
): Field<string> =>
  field({
    title,
    empty: '',
    hint: `请输入${title}`,
    draw: (drawnField) => drawText(drawnField, { keyboardType, allowed, maxLength, unit, clears }),
    ...options,
  })

/** A number with or without a fraction, sent as it was typed. */
export const amount = (title: string, options: Options<string> & Typing = {}): Field<string> =>
  text(title, {
    keyboardType: 'number',
    allowed: /[\d.]/,
    validate: (value) => (checkoutIsNumber(value, { checkDouble: true }) ? undefined : `${title}输入有误`),
    ...options,
  })

export const longText = (
  title: string,
  { lines = 3, maxLength, ...options }: Options<string> & { lines?: number; maxLength?: number } = {},
): Field<string> =>
  field({
    title,
    empty: '',
    hint: `请填写${title}`,
    draw: ({ hint, must, value, change, aria, look }) => (
      <div className={look === 'rows' ? styles.blockRow : undefined}>
        {buildTitle(title, { hasStar: must })}
        {buildMaxLineTextField({
          hintText: hint,
          minLines: lines,
          maxLines: lines * 2,
          maxLength,
          value,
          onChange: change,
          ...aria,
        })}
      </div>
    ),
    ...options,
  })

interface ChoiceOptions<Value> extends Options<Value | null> {
  /** Returns the text of the chosen value. */
  show: (value: Value) => string | null | undefined
  /** Returns a text that replaces the hint while nothing is chosen. */
  otherwise?: () => string | null | undefined
}

/** A field that opens a selection. `choose` receives the current value, which stays if the user leaves without choosing. */
export const choice = <Value,>(
  title: string,
  choose: (chosen: Value | null) => Promise<Value | undefined>,
  { show, otherwise, ...options }: ChoiceOptions<Value>,
): Field<Value | null> =>
  field<Value | null>({
    title,
    empty: null,
    hint: `请选择${title}`,
    draw: ({ hint, must, value, change, aria, look }) => {
      const onTap = async () => {
        const newValue = await choose(value)
        if (newValue !== undefined) change(newValue)
      }
      const shownText = value === null ? otherwise?.() : show(value)
      const input = { ...aria, value: shownText ?? '', onTap }
      if (look === 'rows') return buildRowTextField(title, hint, { ...rowTitleOptions, ...input, must })
      return (
        <>
          {buildTitle(title, { hasStar: must })}
          {buildTextField(hint, input)}
        </>
      )
    },
    ...options,
  })

/** A date such as "2025-03-05", or with `precision: 'minute'` a date and time. */
export const date = (title: string, { precision = 'day', ...options }: Options<string | null> & { precision?: DatePrecision } = {}) =>
  choice<string>(title, (start) => showDatePicker({ precision, start }), { show: (value) => value, ...options })

/** A start and an end date. Either may be left open. */
export const period = (title: string, { isStacked, ...options }: Options<Period> & { isStacked?: boolean } = {}): Field<Period> =>
  field<Period>({
    title,
    empty: unlimitedPeriod,
    isEmpty: ({ from, to }) => !from && !to,
    draw: ({ must, value, change }) => (
      <>
        {buildTitle(title, { hasStar: must })}
        <TimeRange period={value} onChange={change} isStacked={isStacked} />
      </>
    ),
    ...options,
  })

/** A province and one of its cities. */
export const region = (title: string, options: Options<Region | null> = {}) =>
  choice<Region>(title, chooseRegion, {
    show: regionText,
    toParams: (chosenRegion) => ({ cityCode: chosenRegion?.city.areaCode ?? null }),
    ...options,
  })

/** Lets the user choose a region. Removes the province's other cities, which would only enlarge the draft. */
async function chooseRegion(): Promise<Region | undefined> {
  const chosenRegion = await showAddressSelector()
  return chosenRegion && { ...chosenRegion, province: { ...chosenRegion.province, children: null } }
}

interface OneOfOptions extends Options<string> {
  start: string
}

/** Radio buttons side by side, with their values: `radioChoice('是否加急', { 是: '1', 否: '0' }, { start: '0' })`. */
export const radioChoice = (title: string, values: Record<string, string>, { start, ...options }: OneOfOptions) =>
  field<string>({
    title,
    empty: start,
    isEmpty: () => false,
    draw: ({ value, change }) => (
      <fieldset className={styles.radioChoice}>
        <legend>{title}</legend>
        {Object.entries(values).map(([label, optionValue]) => (
          <Radio key={optionValue} name={title} checked={value === optionValue} onChange={() => change(optionValue)}>
            {label}
          </Radio>
        ))}
      </fieldset>
    ),
    ...options,
  })

interface SwitchOptions extends Options<boolean> {
  start?: boolean
}

export const toggle = (title: string, { start = false, ...options }: SwitchOptions = {}): Field<boolean> =>
  field({
    title,
    empty: start,
    isEmpty: () => false,
    must: false,
    draw: ({ value, change }) => (
      <RowWithControl title={title}>
        <Switch label={title} isOn={value} onChange={change} />
      </RowWithControl>
    ),
    ...options,
  })

/** A `toggle` that is sent as 1 or 0 under `name`. */
export const toggleAsNumber = (title: string, name: string, options: SwitchOptions = {}) =>
  toggle(title, { toParams: (isOn) => ({ [name]: isOn ? 1 : 0 }), ...options })

interface AttachmentOptions extends Options<Attachment[]> {
  /** Uploads the files. Default: to the back end. */
  upload?: Uploader
  max?: number
}

/** Documents and images. They are uploaded while the user fills in the other fields. */
export const attachments = (title: string, { upload = uploadToBackEnd, max, ...options }: AttachmentOptions = {}): Field<Attachment[]> =>
  field<Attachment[]>({
    title,
    empty: [],
    hint: `请${title}`,
    must: false,
    isEmpty: (files) => files.length === 0,
    upload,
    toParams: (files) => ({ files: files.map(({ url, name }) => ({ fileUrl: url, fileName: name })) }),
    draw: ({ must, attachments: list, look }) => (
      <div className={look === 'rows' ? styles.blockRow : undefined}>
        {buildTitle(title, { hasStar: must })}
        <AttachmentList attachments={list!} max={max} />
      </div>
    ),
    ...options,
  })

/** Photos that are sent with the form itself, as the parameter `name`. The form's `pack` has to be `multipart`. */
export const photos = (title: string, name: string, { addText, note }: { addText: string; note?: string }): Field<Picked[]> =>
  field<Picked[]>({
    title,
    empty: [],
    must: false,
    toParams: (picked) => ({ [name]: picked.map(({ path }, index) => ({ path, fileName: `complainImage_${index}.png` })) }),
    draw: ({ value, change }) => (
      <>
        {buildTitle(title, { hasStar: false })}
        {note && <p className={styles.note}>{note}</p>}
        <PickedPhotos photos={value} onChange={change} addText={addText} />
      </>
    ),
  })
