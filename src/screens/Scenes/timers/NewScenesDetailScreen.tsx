/*
 * Renders the form for adding or editing a timer and turns each input into a change of the task
 * that useTimerTask holds. The form opens in stages: name and device first, then time and repeat
 * once both are filled in, then the appliance's settings once a time is set. Device and repeat are
 * chosen on pushed pages, which hand their result back through an `onSave` callback. Saving starts
 * from the header icon or from the dialog that asks about unsaved changes.
 */
import { useLayoutEffect, useState } from 'react'
import { HeaderIcon } from '@/components/buttons/HeaderIcon'
import { QButton } from '@/components/buttons/QButton'
import { useLatest } from '@/components/hooks/useLatest'
import { DialogModal } from '@/components/layers/DialogModal'
import { LoadState } from '@/components/loading/LoadState'
import { Card, CardPage, Field, Row } from '@/components/rows/Card'
import { HourMinutePickerModal } from '@/components/wheels/HourMinutePickerModal'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { dayjs } from '@/config/utils/zonedDates'
import type { ScreenProps } from '@/screens/screenProps'
import { getTimeString, repeatText } from '@/services/scenes/repeat'
import { useStore } from '@/stores/context'
import { DynamicColors } from '@/theme/kit'
import { TaskSettings } from './TaskSettings'
import { type TaskDevice, withDevice } from './timerTask'
import { useTimerTask } from './useTimerTask'

/**
 * Start value for the time picker while the timer has no time yet. Adding to a full date lets the
 * clock run past midnight: at 23:45 this gives [0, 15], not an hour of 24.
 */
const inHalfAnHour = () => {
  const time = dayjs().add(30, 'minute')
  return [time.hour(), time.minute()]
}

/** Edits a timer: one appliance gets a command at a time of day. Fields appear once those before are filled in. */
export default function NewScenesDetailScreen(props: ScreenProps<{ id: number }>) {
  const { navigation, route } = props
  const { appState } = useStore()
  const { loaded, task, change, save, remove, leave, isAsking, stay } = useTimerTask(props)
  const [isPickingTime, setPickingTime] = useState(false)
  // `save` works on the task of one render, while the header button below stays the same through
  // many renders. Calling through this ref makes the button save what the form holds at the tap.
  const latestSave = useLatest(save)
  const tint = DynamicColors.tintColor.useDynamicValue()
  // The effect depends on this boolean and not on the task, so typing in a field doesn't set the
  // header options again.
  const hasTask = Boolean(task)
  useLayoutEffect(() => {
    if (!hasTask) return
    navigation.setOptions({
      headerRight: () => (
        <HeaderIcon
          id="SAVE"
          name={translate('SAVE')}
          icon={require('@/assets/images/home_icon_set_device_check_white.png')}
          color={tint}
          onPress={() => latestSave.current()}
        />
      ),
    })
  }, [navigation, hasTask, tint])
  // Has to stay below the hooks: React needs the same hooks in the same order on each render, with
  // or without a task.
  if (!task) return <LoadState of={loaded} />

  const { name, device, time, repeat, attrs } = task
  // An empty name counts as missing. Clearing the name hides the cards below again, but their
  // values stay in the task and return with the next letter typed.
  const hasBase = Boolean(name && device)
  const askToRemove = async () => {
    const title = translate('DELETE')
    if (await appState.ask({ title, text: translate('确定要删除任务吗'), yes: title })) void remove()
  }
  return (
    <>
      <CardPage isForm>
        <Card>
          <Field
            {...testID('TASK_NAME')}
            label={translate('任务名称')}
            placeholder={translate('请输入任务名称')}
            value={name}
            maxLength={12}
            onChangeText={(text) => change((now) => ({ ...now, name: text }))}
          />
          <Row
            {...testID('DEVICE')}
            label={translate('设备')}
            placeholder={translate('SELECT_DEVICE')}
            value={device?.name}
            onPress={() =>
              navigation.push('NewScenesDeviceListScreen', {
                // The updater gets the task as it is when the choice arrives, so the choice is
                // added to the latest edits and not to the copy from the render that pushed the
                // page.
                onSave: (chosen: TaskDevice) => change((now) => withDevice(now, chosen)),
              })
            }
          />
        </Card>
        {hasBase && (
          <Card title={translate('定时选择')}>
            <Row
              {...testID('TIME')}
              label={translate('TIME')}
              placeholder={translate('NOT_SET')}
              value={time && getTimeString(time)}
              onPress={() => setPickingTime(true)}
            />
            <Row
              {...testID('REPEAT')}
              label={translate('REPEAT')}
              value={repeatText(repeat)}
              onPress={() =>
                navigation.push('NewScenesRepeatScreen', {
                  repeat,
                  onSave: (days: string) => change((now) => ({ ...now, repeat: days })),
                })
              }
            />
          </Card>
        )}
        {hasBase && time && (
          <TaskSettings
            device={device}
            attrs={attrs}
            onChange={(next) => change((now) => ({ ...now, attrs: next }))}
          />
        )}
        {!!route.params?.id && (
          <QButton testId="DELETE" primary text={translate('删除任务')} onPress={askToRemove} />
        )}
      </CardPage>
      <HourMinutePickerModal
        visible={isPickingTime}
        title={translate('请选择时间')}
        value={time ? [time.hour, time.min] : inHalfAnHour()}
        onClose={() => setPickingTime(false)}
        onConfirm={([hour, min]) => {
          setPickingTime(false)
          // The picker works with pairs, the task with named parts: [7, 5] is kept as { hour: 7,
          // min: 5 }.
          change((now) => ({ ...now, time: { hour, min } }))
        }}
      />
      <DialogModal
        visible={isAsking}
        title={translate('TIPS')}
        content={translate('当前任务还未保存，是否需要保存')}
        buttons={[
          { text: translate('CANCEL'), onClick: leave },
          { text: translate('SAVE'), tone: 'main', onClick: () => save() },
        ]}
        onPressOutside={stay}
      />
    </>
  )
}

// Depends on the route alone, so the title is right before an existing timer has loaded.
NewScenesDetailScreen.navigationOptions = ({ route }: ScreenProps) => ({
  title: translate(route.params?.id ? '编辑任务' : '添加任务'),
})
