/*
 * Shows appliances as cards and sends each action to the right place. Own and received appliances
 * are first brought into one shape, in which either `device` or `share` is set, and that decides
 * which buttons a card has and what deleting does. The pencil stores the entry in state, which
 * opens the single name dialog below the list, and confirming it renames the appliance through the
 * homes store. The entries are built anew at each render, so they follow the stores.
 */
import { observer } from 'mobx-react'
import { useState } from 'react'
import { ScrollView, TouchableOpacity, View } from 'react-native'
import { HeaderIcon } from '@/components/buttons/HeaderIcon'
import { IconButton } from '@/components/buttons/IconButton'
import { PromptDialog } from '@/components/layers/PromptDialog'
import { LoadState } from '@/components/loading/LoadState'
import { useAppliances } from '@/components/loading/useAppliances'
import { Picture } from '@/components/pictures/Picture'
import { ProductIcon } from '@/components/pictures/ProductIcon'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import { isSharedToUser } from '@/services/device/identity'
import { isWifi } from '@/services/products/abilities'
import { getItemForPk } from '@/services/products/productService'
import { Toast, whileLoading } from '@/services/toast'
import { useStore } from '@/stores/context'
import type { RootStores } from '@/stores/registry'
import { onCardColour } from '@/theme/colours'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { ShareFlag } from './ShareRoleFlag'
import { useGiveUpShares } from './useGiveUpShares'

/**
 * Handed to the dialog as its limit; `rename` doesn't check the length again.
 */
const MAX_NAME_LENGTH = 120

/**
 * The appliances of the current home, then those that others share. One that is both is listed once, with the home's.
 */
function entriesOf({ homes, deviceShare }: RootStores) {
  // Empty strings count as missing in both the key and the name: a device with `deviceId` '' and
  // `did` 'd1' gets the key 'own-d1', and an empty alias gives way to the name. The prefixes keep
  // own and received keys apart.
  const own = homes.homeDevices
  // A received share is matched with the home's appliances by `sno` alone, and one without a `sno`
  // is left out, as it could be neither matched nor given a key of its own. A name of only spaces
  // is trimmed to '' and then replaced by the text for NOT_SET.
  return [
    ...own.map((device) => ({
      key: `own-${device.deviceId || device.did || device.mac || device.sno}`,
      name: device.alias || device.name,
      productKey: device.productKey,
      device,
      share: undefined,
    })),
    ...deviceShare.receiveList
      .filter(({ sno }) => sno && !own.some((device) => device.sno === sno))
      .map((share) => ({
        key: `recv-${share.sno}`,
        name: share.deviceName,
        productKey: share.productKey,
        device: undefined,
        share,
      })),
  ].map((entry) => ({ ...entry, name: entry.name?.trim() || translate('NOT_SET') }))
}

/** The user's appliances, which can be renamed, shared and removed. */
const DeviceManagement = observer(function DeviceManagement({ navigation }: ScreenProps) {
  const stores = useStore()
  const styles = sheet.useDynamicStyle()
  // The entry whose name is being edited. Undefined means that the dialog is closed, so there is
  // no separate flag to keep in step.
  const [edited, setEdited] = useState<ReturnType<typeof entriesOf>[number]>()
  const giveBack = useGiveUpShares()
  const entries = entriesOf(stores)
  // Used only while the home has no appliances; otherwise the cards are shown without a load
  // state.
  const lists = useAppliances()

  const rename = (name: string) => {
    // Closing first is harmless to the next line: `edited` is a constant of this render and still
    // holds the entry after the setter is called.
    setEdited(undefined)
    if (edited?.device) void whileLoading(stores.homes.renameDevice({ device: edited.device, name }))
  }
  // Received entries have no `device`, so they get neither the pencil nor the share button, but a
  // flag instead. `canShare` is worked out for them as well, which is why the share button also
  // asks for `device`.
  const card = (entry: (typeof entries)[number]) => {
    const { key, name, productKey, device, share } = entry
    // Only its owner can share an appliance, even if the whole home uses it.
    const canShare = !isSharedToUser(device) && isWifi(getItemForPk(productKey))
    // Deleting takes two ways. A received share is given back at once from here, as a list of one,
    // while for an own appliance the user is taken to another screen to remove it.
    return (
      <View key={key} {...testID(`CARD_${name}`)} style={styles.card}>
        <View style={styles.picture}>
          <ProductIcon productKey={productKey} size={56} />
        </View>
        <View style={styles.texts}>
          <View style={styles.nameLine}>
            <FontText numberOfLines={2} style={styles.name}>
              {name}
            </FontText>
            {device && (
              <TouchableOpacity
                accessibilityRole="button"
                {...testID('EDIT_NAME')}
                accessibilityLabel={translate('EDIT_DEVICE_NAME')}
                hitSlop={13}
                onPress={() => setEdited(entry)}
              >
                <Picture source={require('@/assets/images/home/home_icon_edit.png')} style={styles.pencil} />
              </TouchableOpacity>
            )}
          </View>
          {share && <ShareFlag text="DEVICE_SHARED_FROM_OTHERS" />}
        </View>
        <View style={styles.buttons}>
          {device && canShare && (
            <IconButton
              id="SHARE"
              name={translate('SHARE')}
              icon="Disanfangpingtai"
              style={styles.button}
              onPress={() => navigation.navigate('DeviceShareUsers', { device })}
            />
          )}
          <IconButton
            id="DELETE"
            name={translate('DELETE')}
            icon={require('@/assets/images/home/home_icon_delete.png')}
            color="#E54545"
            style={styles.button}
            // `RemoveDeviceScreen` only lists appliances of the home.
            onPress={() => (share ? giveBack([share]) : navigation.navigate('RemoveDeviceScreen'))}
          />
        </View>
      </View>
    )
  }
  // The load state depends on the home's appliances, but the empty text depends on all entries.
  // With no own appliance and one received share, the card is shown and the load state still
  // appears below it, without the empty text.
  return (
    <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.content}>
      <FontText accessibilityRole="header" style={styles.title}>
        {translate('MY_SCREEN_DEVICE_MANAGE')}
      </FontText>
      <FontText style={styles.text}>{translate('DEVICE_MANAGE_SUBTITLE')}</FontText>
      {entries.map(card)}
      {!stores.homes.homeDevices.length && (
        <LoadState of={lists}>
          {!entries.length && <FontText style={styles.empty}>{translate('DEVICE_MANAGE_EMPTY')}</FontText>}
        </LoadState>
      )}
      <PromptDialog
        testId="DEVICE_NAME_INPUT"
        visible={!!edited}
        title={translate('EDIT_DEVICE_NAME')}
        placeholder={translate('ENTER_DEVICE_NAME')}
        defaultValue={edited?.name}
        maxLength={MAX_NAME_LENGTH}
        onCancel={() => setEdited(undefined)}
        onConfirm={rename}
      />
    </ScrollView>
  )
})

/**
 * The options are attached to the finished observer component, so that the default export carries
 * both.
 */
export default Object.assign(DeviceManagement, {
  // A function, so the colours are read when it is called. `titleColour` is a constant declared
  // further down and has no value yet while this statement runs.
  navigationOptions: () => ({
    headerTintColor: DynamicColors.tintColor.value,
    headerTitleStyle: { fontSize: 17, fontWeight: '600', color: titleColour.value },
    // The button opens no menu; it only shows a hint.
    headerRight: () => (
      <HeaderIcon
        id="MORE"
        name={translate('MORE')}
        icon={require('@/assets/images/icon_more_vertical.png')}
        color={DynamicColors.tintColor.value}
        onPress={() => Toast.info(translate('DEVICE_MANAGE_MENU_HINT'))}
      />
    ),
  }),
})

/**
 * The first colour belongs to this screen, while the dark one is taken from the kit and follows
 * changes there.
 */
const titleColour = new QDynamicValue('#2C241C', DynamicColors.titleTextColor.dark)
const textColour = new QDynamicValue('#8A8580', DynamicColors.subTitleTextColor.dark)

/**
 * The styles take the colour pairs themselves, whereas the header options above are given
 * `.value`. `flexShrink` on the name makes a long one wrap within its two lines, so that the
 * pencil beside it keeps its place.
 */
const sheet = QStyleSheet.create({
  content: { paddingHorizontal: 16, paddingBottom: 28 },
  title: { fontSize: 22, lineHeight: 30, fontWeight: 'bold', color: titleColour },
  text: { marginTop: 4, fontSize: 14, lineHeight: 20, color: textColour },
  empty: { marginTop: 48, fontSize: 15, lineHeight: 22, textAlign: 'center', color: textColour },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginTop: 16,
    padding: 14,
    borderRadius: 20,
    backgroundColor: onCardColour,
  },
  picture: { width: 72, height: 72, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1, minWidth: 0, alignItems: 'flex-start', gap: 6 },
  nameLine: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flexShrink: 1, fontSize: 16, lineHeight: 22, fontWeight: '600', color: titleColour },
  pencil: { width: 18, height: 18, tintColor: DynamicColors.tintColor },
  buttons: { gap: 8 },
  button: { borderRadius: 22, backgroundColor: DynamicColors.cardBackgroundColor },
})
