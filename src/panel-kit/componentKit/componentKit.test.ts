/*
 * Guards the names that `componentKit` offers: one that is renamed or dropped fails here.
 */
import { componentKit } from './componentKit'

test('every name that downloaded panels use exists', () => {
  const withDemo =
    'CommonBox NonePage IconButton Modal Circleboard Progress StepSlider Slider BarSlider SwitchSlider CircleSlider StepInput Chart ColorPicker BigTitlePage'.split(
      ' ',
    )
  const names = [
    ...withDemo,
    ...withDemo.map((name) => `${name}Demo`),
    ...'Touchable TouchableType TouchableHighlight TouchableOpacity TouchableWithoutFeedback'.split(' '),
    ...'NavBarTitle PageType DemoPage Index searchUpComingSchedule'.split(' '),
    ...'useAutoUpdateRef useLatest useMemoizedFn useMount useSafeState useUnMount useUnmountedRef'.split(' '),
  ]
  // Comparing the missing names with an empty list makes a failure print them, which a bare
  // boolean wouldn't.
  expect(names.filter((name) => !(name in componentKit))).toEqual([])
  // The order of the keys counts too, as arrays are compared.
  expect(Object.keys(componentKit.Progress)).toEqual(['Space', 'Double', 'Compose'])
})
