/*
 * Lists the current home's appliances whose product is in the family of `productKey`, and keeps
 * the ticks in `useSelection`. The button runs `next`, which checks the number of ticks and then
 * splits: an existing group is saved here, while a new one is only put into the group store and
 * completed on the room page or in the name dialog. Whoever doesn't own the home sees the same
 * rows, but without a button or a way to change them.
 */
import { observer } from 'mobx-react'
import { useState } from 'react'
import { FormSubmitButton } from '@/components/forms/FormSubmitButton'
import { useLeave } from '@/components/hooks/useLeave'
import { useTask } from '@/components/hooks/useTask'
import { GroupNameDialog } from '@/components/layers/GroupNameDialog'
import { DeviceIcon } from '@/components/pictures/SvgPicture'
import { Card, CardPage } from '@/components/rows/Card'
import { ChoiceRow } from '@/components/rows/ChoiceRow'
import { useSelection } from '@/components/rows/useSelection'
import { translate } from '@/config/i18n/translate'
import { getSecondAreaSupport } from '@/config/templateAccess'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import { getAllSupportGroupConfig } from '@/services/products/productLists'
import { getItemForPk } from '@/services/products/productService'
import { showRefusal, Toast, whileLoading } from '@/services/toast'
import { useStore } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors } from '@/theme/kit'

interface Params {
  /** "new", or "edit" for an existing group. */
  type: string
  /** Key of a product; appliances of its family can be members. */
  productKey: string
  /** Id of the group that is edited. */
  id: number | string
}

/**
 * Also accepts missing parameters. Any type other than "new" counts as editing.
 */
const isNew = ({ type }: Partial<Params> = {}) => type === 'new'

/** Chooses the appliances of a group, which are switched as one. */
const SelectDeviceList = observer(function SelectDeviceList({ navigation, route }: ScreenProps<Params>) {
  const { homes, deviceGroup } = useStore()
  const { productKey = '', id } = route.params ?? {}
  // Compares as text because `id` may be a number or a string: 12 and "12" are the same group.
  // It's a function so that `save` looks the group up afresh.
  const findGroup = () => homes.homeGroups.find(({ groupID }) => String(groupID) === String(id))
  // Taken once, on opening. These are the members before the change, which `editGroup` gets next
  // to the new ones, so they mustn't follow later updates of the store.
  const [initialSnos] = useState(() => (isNew(route.params) ? [] : (findGroup()?.snos ?? []).map(String)))
  const family = getAllSupportGroupConfig(productKey)
  const candidates = homes.homeDevices.filter((device) => family.includes(device.productKey))
  const { picked, isAll, toggle, toggleAll } = useSelection(
    candidates.map(({ sno }) => String(sno)),
    initialSnos,
  )
  const [isNaming, setNaming] = useState(false)
  const color = DynamicColors.subTitleTextColor.useDynamicValue()
  const leave = useLeave()
  const isOwner = homes.checkHomeOwner(false)

  const [save] = useTask(async (snos: string[]) => {
    const group = findGroup()
    // The group can have disappeared from the store since the page was opened.
    if (!group) return Toast.error(translate('UPDATE_FAILED'))
    const answer = await whileLoading(
      deviceGroup.editGroup({ ...group, snos }, { snos: initialSnos }),
      translate('LOADING'),
    )
    // Returning here keeps the page open with its ticks, so the user can try again.
    if (!answer.success) return showRefusal(answer, 'UPDATE_FAILED')
    // Groups are read from `homes`, so these are loaded again before the page closes.
    await whileLoading(homes.initUserHomeInfo(), translate('LOADING'))
    leave()
    return true
  })
  function next() {
    if (!picked.length) return Toast.info(translate('PLEASE_SELECT_DEVICE'))
    if (picked.length === 1) return Toast.info(translate('PLEASE_SELECT_TWO_DEVICE'))
    // Goes through the candidates instead of passing `picked` on. This keeps the order of the list
    // and drops ids that are no longer candidates: with candidates 1, 2, 3 and picks 3, 1 the
    // result is 1, 3.
    const snos = candidates.map(({ sno }) => String(sno)).filter((sno) => picked.includes(sno))
    if (!isNew(route.params)) return void save(snos)
    // Must come before both branches, since neither the room page nor the dialog is given the
    // members.
    deviceGroup.readyAddGroup(snos)
    if (getSecondAreaSupport()) {
      navigation.navigate('SelectRoom', { hid: homes.current, type: 'addGroup' })
    } else setNaming(true)
  }

  return (
    <>
      <CardPage
        footer={
          isOwner && (
            <FormSubmitButton
              testId="SUBMIT"
              title={translate(isNew(route.params) ? 'NEXT_STEP' : 'SAVE')}
              onPress={next}
            />
          )
        }
      >
        <Card>
          <ChoiceRow
            {...testID('SELECT_ALL')}
            label={translate('DEVICE')}
            checked={candidates.length > 0 && isAll()}
            onPress={isOwner ? () => toggleAll() : undefined}
          >
            <FontText style={{ fontSize: 15, color }}>{translate('SELECT_ALL')}</FontText>
          </ChoiceRow>
          {candidates.map(({ sno, name = '', ...device }) => {
            // The configuration may lack the product; the icon then gets no source.
            const icon = getItemForPk(device.productKey)?.icon
            return (
              <ChoiceRow
                key={device.deviceId}
                {...testID(`DEVICE_${device.mac}`)}
                isName
                label={name}
                icon={
                  <DeviceIcon source={icon ? { uri: icon } : undefined} style={{ width: 25, height: 25 }} />
                }
                checked={picked.includes(String(sno))}
                onPress={isOwner ? () => toggle(String(sno)) : undefined}
              />
            )
          })}
        </Card>
      </CardPage>
      <GroupNameDialog
        title={translate('CREATE_GROUP')}
        visible={isNaming}
        roomId={homes.curHome.rooms?.[0]?.id}
        onClose={() => setNaming(false)}
      />
    </>
  )
})

export default Object.assign(SelectDeviceList, {
  navigationOptions: ({ route }: ScreenProps<Params>) => ({
    title: translate(isNew(route.params) ? 'CREATE_GROUP' : 'EDIT_GROUP'),
  }),
})
