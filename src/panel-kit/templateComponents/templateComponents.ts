/*
 * Turns a table of loaders into one object whose properties fetch their values on first use. A
 * loader in `members` either requires a module, reads a native module, or is `library`, which
 * looks its key up in `panelRuntime.components`. The loop at the end defines a getter per entry on
 * `templateComponents`, and that getter keeps what its loader returned. Importing this module
 * therefore runs none of the loaders, and a new member needs no more than an entry in `members`.
 */
import { NativeModules } from 'react-native'
import { panelRuntime } from '@/services/panels/runtime'

/** Members that need large libraries, which are loaded with the first panel. */
const library = (name: string) => panelRuntime.components[name]?.()

/** Each member is loaded when a panel first asks for it. */
const members: Record<string, (name: string) => unknown> = {
  // The `require` stays inside the function so that the module is evaluated on the first read, not
  // at import. Its path has to be a literal, because the bundler collects modules at build time.
  DeviceLoading: () => require('@/components/loading/DeviceLoading').DeviceLoading,
  KeyboardAvoidingView: () => require('./KeyboardAvoidingView').KeyboardAvoidingView,
  DeviceOffline: () => require('@/components/loading/DeviceOffline').DeviceOffline,
  Toast: () => require('@/services/toast').Toast,
  // The key is what panels use, and the component behind it may have another name. Renaming a
  // component changes the right side only.
  Alert: () => require('@/components/layers/DialogModal').DialogModal,
  AlertWindow: () => require('@/components/layers/ButtonDialog').ButtonDialog,
  InputAlert: () => require('@/components/layers/PromptDialog').PromptDialog,
  ListItem: () => require('@/components/rows/ListRow').ListRow,
  Switch: () => require('@/components/rows/ThemedSwitch').ThemedSwitch,
  Modal: () => require('@/components/layers/ScreenOverlay').ScreenOverlay,
  // Easily confused with the next entry: the component called `WheelPicker` is reached as
  // `Picker`, while the key `WheelPicker` gives `WheelListPicker`.
  Picker: () => require('@/components/wheels/WheelPicker').WheelPicker,
  WheelPicker: () => require('@/components/wheels/WheelListPicker').WheelListPicker,
  LinearGradient: () => require('expo-linear-gradient').LinearGradient,
  NavTitleLabel: () => require('@/components/frames/TitleLabel').NavTitleLabel,
  Progress: library,
  Echarts: () => require('@/components/charts/Echarts').Echarts,
  // Hands out the whole module object, not one export of it, so panels depend on the names of its
  // exports too.
  BigTitleView: () => require('@/components/frames/BigTitleView'),
  IconCheckbox: () => require('@/components/rows/CheckMark').CheckMark,
  // The same component as under `ActionSheet` below; both keys have to stay.
  ActionSheetCustom: () => require('./ActionSheetCustom').ActionSheetCustom,
  WarnInfo: () => require('@/components/frames/WarningTipBar').WarningTipBar,
  // Undefined where the native side has no such module, and then looked up again at the next read.
  OpenAppSettings: () => NativeModules.OpenAppSettings,
  QModal: () => require('@/components/layers/QModal').QModal,
  SubmitButton: () => require('./buttons').SubmitButton,
  AddButton: () => require('./buttons').AddButton,
  Button: () => require('@/components/forms/FormSubmitButton').FormSubmitButton,
  ProcessButton: () => require('./buttons').ProcessButton,
  QButton: () => require('@/components/buttons/QButton').QButton,
  NonePage: () => require('@/components/loading/EmptyStateView').EmptyStateView,
  SwitchRight: library,
  ActionSheet: () => require('./ActionSheetCustom').ActionSheetCustom,
  QTextInput: () => require('./QTextInput').QTextInput,
  QTextInputNormal: () => require('@/components/forms/PlainTextInput').PlainTextInput,
  DeviceIcon: () => require('@/components/pictures/SvgPicture').DeviceIcon,
  CommontBox: () => require('./CommontBox').CommontBox,
  AbstractChart: library,
  SwipeRow: library,
  DeviceStatusModal: () => require('./DeviceStatusModal').DeviceStatusModal,
  DeviceCapacityModal: () => require('./DeviceCapacityModal').DeviceCapacityModal,
  DevicePasswordVerifyModal: () => require('./DevicePasswordVerifyModal').DevicePasswordVerifyModal,
  BottomPicker: () => require('@/components/wheels/BottomOptionPicker').BottomOptionPicker,
  BreastTimePicker: () => require('@/components/wheels/panelSheets').BreastTimePicker,
  CircleProgress: () => require('@/components/loading/CircleProgress').CircleProgress,
  CalendarList: library,
  BottomTimePicker: () => require('@/components/wheels/HourMinutePickerModal').HourMinutePickerModal,
  SpecialBottomTimePicker: () => require('@/components/wheels/panelSheets').SpecialBottomTimePicker,
  SpecialBottomTimePickerWithoutZero: () =>
    require('@/components/wheels/panelSheets').SpecialBottomTimePickerWithoutZero,
  SpecialBottomConfigPicker: () => require('@/components/wheels/panelSheets').SpecialBottomConfigPicker,
  Calendar: library,
  BottomAlert: () => require('@/components/layers/BottomAlert').BottomAlert,
  BoilCheckVideo: library,
  CleanVideo: library,
  TextWithFamily: () => require('@/theme/FontText').FontText,
  TipsInput: () => require('@/components/forms/TipsInput').TipsInput,
  VideoWithExpo: library,
  Video6453W: library,
  GuideVideo: library,
  OpenSence8026: library,
  AlterSence8026: library,
  BoilCheckVideo8026: library,
  OpenVideo9246: library,
  OpenSence8027: library,
  AlterSence8027: library,
  RemoteControlVideo: library,
  OpenVideo9362: library,
  // This entry and the next also give whole modules, with functions instead of a component as the
  // likely use, so their export names count as part of the interface.
  pumpIslandPermission: () => require('@/services/pump/overlayPrompt'),
  pumpIslandFormat: () => require('@/services/pump/levelCodec'),
}

/** The app's own components for panels. Every panel ever released relies on the keys: never change or remove one. */
export const templateComponents: Record<string, any> = {}

for (const [name, load] of Object.entries(members)) {
  // Declared inside the loop, so that every getter closes over its own variable. Declared outside,
  // all keys would share the first value loaded.
  let member: unknown
  // With a getter and no setter, assigning to a key throws in a module, and the property can't be
  // deleted or redefined. Listing the keys loads nothing, but spreading the object or calling
  // `Object.values` runs every loader.
  Object.defineProperty(templateComponents, name, {
    enumerable: true,
    get: () => {
      // Only null and undefined count as not loaded. A `library` member read before the runtime
      // offers it gives undefined and is tried again later; a loaded one keeps its identity, so
      // React doesn't remount it.
      member ??= load(name)
      return member
    },
  })
}
