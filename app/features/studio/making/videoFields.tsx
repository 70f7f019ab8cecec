import type { FigureListRecords, VoiceListRecords } from '../../../records/digitalHuman'
import type { Attachment } from '../../../services/uploads/Attachment'
import { buildMaxLineTextField } from '../../../ui/forms/buildTextField'
import { field, hiddenField, text } from '../../../ui/forms/fields'
import type { AvailableDigitalHumans } from './AvailableDigitalHumans'
import type { AvailableVoices } from './AvailableVoices'
import { DigitalHumanCard } from './DigitalHumanCard'
import { speechModes } from './speechModes'
import { TextOrSoundChoice } from './TextOrSoundChoice'
import { VoiceChoice } from './VoiceChoice'
import styles from './videoFields.module.css'

const isText = ({ voiceType }: { voiceType: number }) => voiceType === speechModes.text
const maxCharacters = 500

/** The fields of a new video, in the order in which missing ones are reported. */
export const videoFields = (figures: AvailableDigitalHumans, voices: AvailableVoices) => ({
  name: text('视频标题', { hint: '请输入视频标题...', missing: '请输入视频标题', maxLength: maxCharacters, clears: true }),
  figure: field<FigureListRecords | null>({
    title: '形象',
    missing: '请选择形象',
    empty: null,
    toParams: (figure) => ({ figureId: figure?.id }),
    draw: ({ value, change }) => <DigitalHumanCard figures={figures} chosen={value} onChoose={change} />,
  }),
  /** True if the app has selected the digital human, not the user. */
  isSuggested: hiddenField(false, { resetBy: ['figure'] }),
  voiceType: field<number>({
    title: '驱动方式',
    empty: speechModes.text,
    isEmpty: () => false,
    draw: ({ value, change }) => <TextOrSoundChoice mode={value} onChange={change} />,
  }),
  sound: hiddenField<Attachment[]>([]),
  voice: field<VoiceListRecords | null>({
    title: '音色',
    missing: '请选择音色',
    empty: null,
    when: isText,
    toParams: (voice) => ({ voiceModelId: voice?.id }),
    draw: ({ value, change }) => <VoiceChoice voices={voices} chosen={value} onChoose={change} />,
  }),
  text: field<string>({
    title: '文案',
    missing: '请输入文案',
    empty: '',
    isEmpty: (script) => !script.trim(),
    when: isText,
    draw: ({ value, change, aria }) => (
      <>
        {buildMaxLineTextField({
          value,
          onChange: change,
          hintText: '我们以质量承诺，为你打造非凡的时尚体验。从大胆的设计到优雅的经典款，我们的每一件商品都为你的衣橱注入新的生命。',
          minLines: 5,
          maxLines: 8,
          maxLength: maxCharacters,
          ...aria,
        })}
        <p className={styles.count}>
          {value && (
            <button type="button" onClick={() => change('')}>
              清空
            </button>
          )}
          {value.length}/{maxCharacters}
        </p>
      </>
    ),
  }),
})
