/*
 * Builds one object whose properties are getters, so that a panel can pick components and modules
 * by name while each is loaded only on first use. The `members` table maps each key to a loader:
 * most loaders `require` a module of the app, some ask `panelRuntime` through `library`, and one
 * hands out a native module. The loop at the end runs once at import, turns the table into getters
 * and loads nothing itself. A loaded member is kept in the closure of its getter, so later reads
 * give the same object.
 */
import { NativeModules } from 'react-native'
import { panelRuntime } from '@/services/panels/runtime'

/**
 * The runtime's table is read when the member is asked for, not when this module loads, so its
 * entries may be registered later. A name that the runtime lacks gives undefined instead of an
 * error.
 */
const library = (name: string) => () => panelRuntime.components[name]?.()

/** Each member is loaded when a panel first asks for it. */
const members: Record<string, () => unknown> = {
  // The paths are written out in full because the bundler resolves `require` from literal strings;
  // a path put together from the key would not be found.
  DeviceLoading: () => require('@/components/DeviceLoading').DeviceLoading,
  KeyboardAvoidingView: () => require('./kit/KeyboardAvoidingView').KeyboardAvoidingView,
  DeviceOffline: () => require('@/components/DeviceOffline').DeviceOffline,
  Toast: () => require('@/services/toast').Toast,
  Alert: () => require('@/components/DialogModal').DialogModal,
  AlertWindow: () => require('@/components/ButtonDialog').ButtonDialog,
  InputAlert: () => require('@/components/PromptDialog').PromptDialog,
  ListItem: () => require('@/components/ListRow').ListRow,
  Switch: () => require('@/components/ThemedSwitch').ThemedSwitch,
  Modal: () => require('@/components/ScreenOverlay').ScreenOverlay,
  // Keys and component names do not always agree: the key `Picker` gives `WheelPicker`, while the
  // key `WheelPicker` gives `WheelListPicker`. Go by the key when looking for what a panel uses.
  Picker: () => require('@/components/WheelPicker').WheelPicker,
  WheelPicker: () => require('@/components/WheelListPicker').WheelListPicker,
  LinearGradient: () => require('expo-linear-gradient').LinearGradient,
  NavTitleLabel: () => require('@/components/TitleLabel').NavTitleLabel,
  Progress: library('Progress'),
  Echarts: () => require('@/components/Echarts').Echarts,
  // Hands out the whole module, not one of its exports, as do the two pump entries at the end of
  // the table.
  BigTitleView: () => require('@/components/LargeTitleScrollView'),
  IconCheckbox: () => require('@/components/CheckMark').CheckMark,
  ActionSheetCustom: () => require('./ActionSheetCustom').ActionSheetCustom,
  WarnInfo: () => require('@/components/WarningTipBar').WarningTipBar,
  OpenAppSettings: () => NativeModules.OpenAppSettings,
  QModal: () => require('@/components/QModal').QModal,
  SubmitButton: () => require('./kit/buttons').SubmitButton,
  AddButton: () => require('./kit/buttons').AddButton,
  Button: () => require('@/components/FormSubmitButton').FormSubmitButton,
  ProcessButton: () => require('./kit/buttons').ProcessButton,
  QButton: () => require('@/components/QButton').QButton,
  NonePage: () => require('@/components/EmptyStateView').EmptyStateView,
  SwitchRight: library('SwitchRight'),
  // The same component as under `ActionSheetCustom`; both keys lead to one implementation, so a
  // change to it reaches users of either.
  ActionSheet: () => require('./ActionSheetCustom').ActionSheetCustom,
  QTextInput: () => require('./kit/QTextInput').QTextInput,
  QTextInputNormal: () => require('@/components/PlainTextInput').PlainTextInput,
  DeviceIcon: () => require('@/components/SvgPicture').DeviceIcon,
  CommontBox: () => require('./kit/CommontBox').CommontBox,
  AbstractChart: library('AbstractChart'),
  SwipeRow: library('SwipeRow'),
  DeviceStatusModal: () => require('./DeviceStatusModal').DeviceStatusModal,
  DevicePasswordVerifyModal: () => require('./DevicePasswordVerifyModal').DevicePasswordVerifyModal,
  DeviceCapacityModal: () => require('./DeviceCapacityModal').DeviceCapacityModal,
  BottomPicker: () => require('@/components/BottomOptionPicker').BottomOptionPicker,
  BreastTimePicker: () => require('@/components/wheelSheets').BreastTimePicker,
  CircleProgress: () => require('@/components/CircleProgress').CircleProgress,
  CalendarList: library('CalendarList'),
  BottomTimePicker: () => require('@/components/HourMinutePickerModal').HourMinutePickerModal,
  SpecialBottomTimePicker: () => require('@/components/wheelSheets').SpecialBottomTimePicker,
  SpecialBottomTimePickerWithoutZero: () =>
    require('@/components/wheelSheets').SpecialBottomTimePickerWithoutZero,
  SpecialBottomConfigPicker: () => require('@/components/wheelSheets').SpecialBottomConfigPicker,
  Calendar: library('Calendar'),
  BottomAlert: () => require('@/components/BottomAlert').BottomAlert,
  BoilCheckVideo: library('BoilCheckVideo'),
  CleanVideo: library('CleanVideo'),
  TextWithFamily: () => require('@/theme/FontText').FontText,
  TipsInput: () => require('@/components/TipsInput').TipsInput,
  VideoWithExpo: library('VideoWithExpo'),
  Video6453W: library('Video6453W'),
  GuideVideo: library('GuideVideo'),
  OpenSence8026: library('OpenSence8026'),
  AlterSence8026: library('AlterSence8026'),
  BoilCheckVideo8026: library('BoilCheckVideo8026'),
  OpenVideo9246: library('OpenVideo9246'),
  OpenSence8027: library('OpenSence8027'),
  AlterSence8027: library('AlterSence8027'),
  RemoteControlVideo: library('RemoteControlVideo'),
  OpenVideo9362: library('OpenVideo9362'),
  pumpIslandFormat: () => require('@/services/pump/levelCodec'),
  pumpIslandPermission: () => require('@/services/pump/overlayPrompt'),
}

/** What panels build their pages from besides the published libraries. The keys bind every panel that was ever made. */
export const templateComponents: Record<string, any> = {}

// `load` and `member` are created anew in each round, which gives every getter its own loader and
// its own store.
for (const [name, load] of Object.entries(members)) {
  let member: unknown
  Object.defineProperty(templateComponents, name, {
    enumerable: true,
    // There is a getter but no setter, so members cannot be replaced by assignment. Listing the
    // keys loads nothing, but spreading the object or calling `Object.entries` on it reads, and so
    // loads, every member.
    get: () => {
      // Only a result other than null or undefined is kept. A library member that is still missing
      // is therefore asked for again at the next read.
      member ??= load()
      return member
    },
  })
}
