import AddIcon from '~icons/ph/note-pencil'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { NoteCard } from './NoteCard'
import { NotepadController } from './NotepadController'

/** Notes on a group, shared by all who work in it. */
export function NotepadPage() {
  const { notes, addNotepad, editNotepad, deleteNotepad } = useController(NotepadController)
  return (
    <BasePage title="记事本" bottom={<CustomButton text="新建记事本" leftWidget={<AddIcon />} onTap={addNotepad} />}>
      <RefreshableList
        list={notes}
        rowKey={({ id }) => id ?? ''}
        row={(note) => <NoteCard note={note} onEdit={editNotepad} onDelete={deleteNotepad} />}
      />
    </BasePage>
  )
}
