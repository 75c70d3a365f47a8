/*
 * Collects a name and a choice of rooms, then creates the home first and its rooms second, because
 * each room request needs the id that the home request returns. The choices live in local state
 * until saving. Once the home exists the page is left, and room creation goes on after that. A
 * room that fails is reported by name and doesn't undo the home.
 */
import { useState } from 'react'
import { FormPage } from '@/components/forms/FormPage'
import { useLeave } from '@/components/hooks/useLeave'
import { useTask } from '@/components/hooks/useTask'
import { PromptDialog } from '@/components/layers/PromptDialog'
import { Card, Field, Row } from '@/components/rows/Card'
import { CircleCheckBox } from '@/components/rows/CircleCheckBox'
import { type TextKey, translate } from '@/config/i18n/translate'
import { getFirstAreaName, getSecondAreaName } from '@/config/templateAccess'
import { testID } from '@/config/utils/testID'
import { asHeading } from '@/config/utils/text'
import { addRoom } from '@/services/rest/homes'
import { showRefusal, Toast, whileLoading } from '@/services/toast'
import { useStore } from '@/stores/context'

const ROOMS: TextKey[] = ['客厅', '主卧', '次卧', '厨房']
/** Address and background of every new home. */
const LOOK = { address: '', wallpaper: './static/bg_a_x.png', bgColor: 'rgb(89,135,139)' }

/** Creates a home with its first rooms. */
export default function AddHome() {
  const { homes } = useStore()
  const leave = useLeave()
  const [name, setName] = useState('')
  // The initialiser runs on the first render alone, so the room names are fixed as plain text in
  // the language of that moment and are later sent to the server in that form.
  const [rooms, setRooms] = useState(() => ROOMS.map((key) => ({ name: translate(key), isSelected: false })))
  const [isNaming, setNaming] = useState(false)

  // Rooms are found by position, not by name, since a typed name may repeat an existing one. Rooms
  // are only ever appended, so positions and row keys stay valid.
  const toggle = (at: number) =>
    setRooms(rooms.map((room, i) => (i === at ? { ...room, isSelected: !room.isSelected } : room)))
  const addOther = (text: string) => {
    // Returns before isNaming is cleared, so an empty name adds no room.
    if (!text) return Toast.error(translate('请输入名称'))
    setNaming(false)
    setRooms([...rooms, { name: text, isSelected: true }])
  }

  async function create() {
    const home = await homes.addNewHome({ name, ...LOOK })
    // Without data there is no home id, and no room could be attached to anything.
    if (!home.success || !home.data) return showRefusal(home, 'CREATE_FAILURE_PLEASE_RETRY')
    const homeId = home.data.id
    leave()
    const chosen = rooms.filter(({ isSelected }) => isSelected)
    // With no room ticked the new home is already complete, so the refresh below is skipped too.
    if (!chosen.length) return true
    // The requests run side by side, and Promise.all keeps the answers in the order of the chosen
    // rooms, whichever arrives first.
    const answers = await Promise.all(
      chosen.map((room) => addRoom({ homeId, icon: 'woshi', name: room.name, devices: [], groupIds: [] })),
    )
    // Matches answers to rooms by index: if two rooms were chosen and answers[1] failed, only the
    // second room is listed. Stale answers aren't reported as failures.
    const missing = chosen.filter((_room, i) => !answers[i].success && !answers[i].isStale)
    if (missing.length) Toast.error(translate('CREATE_FAILED'), missing.map((room) => room.name).join(', '))
    // Runs even if some rooms failed, so that the store learns of those that were created.
    await homes.initUserHomeInfo()
    return true
  }
  const [save, isSaving] = useTask(async () => {
    if (name) return whileLoading(create())
    Toast.error(translate('PLEASE_INPUT_ROOM_NAME', { name: getFirstAreaName() }))
  })

  return (
    <>
      <FormPage isSaving={isSaving} onSave={save}>
        <Card>
          <Field
            {...testID('HOME_NAME_INPUT')}
            label={translate('FAMILY_NAME', { name: getFirstAreaName() })}
            placeholder={translate('PLEASE_INPUT_ROOM_NAME', { name: getFirstAreaName() })}
            maxLength={20}
            value={name}
            onChangeText={setName}
          />
        </Card>
        <Card title={asHeading(getSecondAreaName())}>
          {rooms.map((room, at) => (
            <Row
              key={at}
              accessibilityRole="checkbox"
              aria-checked={room.isSelected}
              isName
              label={room.name}
              hasArrow={false}
              onPress={() => toggle(at)}
            >
              <CircleCheckBox checked={room.isSelected} style={{ width: 18 }} />
            </Row>
          ))}
          <Row isAction label={translate('添加其他房间')} onPress={() => setNaming(true)} />
        </Card>
      </FormPage>
      <PromptDialog
        visible={isNaming}
        title={translate('ADD_ROOM', { name: getSecondAreaName() })}
        testId="ROOM_NAME_INPUT"
        onCancel={() => setNaming(false)}
        onConfirm={addOther}
      />
    </>
  )
}
