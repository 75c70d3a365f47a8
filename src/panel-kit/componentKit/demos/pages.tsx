/*
 * Holds one small page per component, each rendering it with sample properties. `componentKit`
 * spreads the exports of this module into the object that panels use, so an export added or
 * renamed here changes that object, and its test expects the names. Most pages are drawn on a
 * `Stage`. Where a component is controlled, the page keeps the value in state and feeds it back;
 * elsewhere `nothing` takes the callback.
 */
import { useEffect, useRef, useState } from 'react'
import { Animated, Text, View } from 'react-native'
import { QButton } from '@/components/buttons/QButton'
import { testID } from '@/config/utils/testID'
import { BarSlider } from '@/panel-kit/componentKit/BarSlider'
import { BigTitlePage } from '@/panel-kit/componentKit/BigTitlePage'
import { Chart, type KitChartHandle } from '@/panel-kit/componentKit/Chart'
import { Circleboard } from '@/panel-kit/componentKit/Circleboard'
import { CircleSlider } from '@/panel-kit/componentKit/CircleSlider'
import { CommonBox } from '@/panel-kit/componentKit/CommonBox'
import { IconButton } from '@/panel-kit/componentKit/IconButton'
import { Modal } from '@/panel-kit/componentKit/Modal'
import { NonePage } from '@/panel-kit/componentKit/NonePage'
import { Progress } from '@/panel-kit/componentKit/Progress'
import { Slider } from '@/panel-kit/componentKit/Slider'
import { StepInput } from '@/panel-kit/componentKit/StepInput'
import { StepSlider } from '@/panel-kit/componentKit/StepSlider'
import { SwitchSlider } from '@/panel-kit/componentKit/SwitchSlider'
import { DynamicColors, QDynamicValue } from '@/theme/kit'
import { tavemiTheme } from '@/theme/palettes'
import { Heading, Stage } from './Stage'

/**
 * For callbacks whose result the sample doesn't keep.
 */
const nothing = () => {}

export const CommonBoxDemo = () => (
  <Stage>
    <CommonBox shadow width={200} height={200} />
  </Stage>
)

export const NonePageDemo = () => (
  <Stage>
    <NonePage text="暂无数据">
      <QButton text="按钮" style={{ minWidth: 160, marginTop: 12 }} onPress={nothing} />
    </NonePage>
  </Stage>
)

/**
 * Shared by both boards below, which differ only in their ring and animation.
 */
const dialTexts = { headerText: '头部', data: 29, footerText: '底部' }

/**
 * The light image comes first, then the dark one. It is only a pair until `useDynamicValue` picks
 * one during a render.
 */
const ground = new QDynamicValue(
  require('@/assets/images/panelKit/ring-ground.png'),
  require('@/assets/images/panelKit/ring-ground-dark.png'),
)

/**
 * `useDynamicValue` is a hook although it is called amid the properties, so it must run in each
 * render and can't move into a condition.
 */
export const CircleboardDemo = () => (
  <Stage>
    <Heading>阴影</Heading>
    <Circleboard shadowOpt={{ color: '#333' }} roundText={dialTexts} />
    <Heading>动画</Heading>
    <Circleboard
      isBoxShadow={false}
      isAnimate
      animateImage={require('@/assets/images/panelKit/ring.png')}
      outRoundbg={ground.useDynamicValue()}
      roundText={dialTexts}
    />
  </Stage>
)

/**
 * `ImgSourcce` must be spelled this way: panels rely on the property names.
 */
export const IconButtonDemo = () => (
  <Stage card>
    <IconButton
      text="文本"
      ImgSourcce={require('@/assets/images/panelKit/close.png')}
      colors={['#FFD801', '#FF8040', '#F75D59']}
    />
  </Stage>
)

/**
 * `disabled={false}` is needed, as a step slider is disabled by default. The value stays at 30,
 * the lower bound, because `nothing` discards the changes. The style replaces the card's centring
 * and its padding of 32, so that the slider can take the full width.
 */
export const StepSliderDemo = () => (
  <Stage card style={{ alignItems: 'stretch', paddingVertical: 8 }}>
    <StepSlider
      title="标题"
      value={30}
      min={30}
      max={80}
      disabled={false}
      renderLeft="-"
      renderRight="+"
      onChange={nothing}
      slider={{ isTouch: true, displayMinMax: true, isCurrValue: true, until: '℃' }}
    />
  </Stage>
)

/**
 * Paired with `data` by index: Mon is 820, Sun is 1320. Both lists need the same length.
 */
const days = ['Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat', 'Sun']
const data = [820, 932, 901, 934, 1290, 1330, 1320]

/**
 * Shows a smooth line first. The button then hands `filled` to the chart through its ref, without
 * a render of this page, so the `option` property still describes the smooth line.
 */
export function ChartDemo() {
  const chart = useRef<KitChartHandle>(null)
  // The chart's options take plain colours, so the dynamic ones are resolved here, in the render.
  const color = DynamicColors.normalTextGaryColor.useDynamicValue()
  const line = DynamicColors.borderBottomColor.useDynamicValue()
  const axis = { axisLabel: { color }, axisLine: { lineStyle: { color: line } }, axisTick: { show: false } }
  const xAxis = { ...axis, type: 'category', data: days }
  const common = {
    color: [tavemiTheme.TINT_COLOR],
    grid: { left: 52, right: 24 },
    yAxis: { ...axis, type: 'value', splitLine: { lineStyle: { color: line } } },
  }
  // Without the boundary gap, the first and last day lie on the edges of the plot, and the filled
  // area spans its whole width.
  const filled = {
    ...common,
    xAxis: { ...xAxis, boundaryGap: false },
    series: [{ data, type: 'line', areaStyle: {} }],
  }
  return (
    <Stage card style={{ alignItems: 'stretch', paddingTop: 0 }}>
      <Chart ref={chart} option={{ ...common, xAxis, series: [{ data, type: 'line', smooth: true }] }} />
      <QButton text="Set Option" onPress={() => chart.current?.setOption(filled)} />
    </Stage>
  )
}

/**
 * The number is kept here and given back as text. Input that doesn't start with a number becomes
 * 0: '12a' gives 12, while '' and '-' give NaN and thus 0. There are no bounds, so the minus
 * button goes below 0.
 */
export function StepInputDemo() {
  const [number, setNumber] = useState(0)
  return (
    <Stage card>
      <StepInput
        value={String(number)}
        onChangeText={(text) => setNumber(Number.parseInt(text, 10) || 0)}
        onClickAdd={() => setNumber(number + 1)}
        onClickSub={() => setNumber(number - 1)}
      />
    </Stage>
  )
}

/**
 * `initVal` is fixed and no state is kept: the bar itself holds the dragged value until its parent
 * renders again, which sets it back to `initVal`.
 */
export const BarSliderDemo = () => (
  <Stage>
    <BarSlider initVal={20} valueStyle={{ color: 'orange' }} indicatorText="目标温度" changeEnd={nothing} />
  </Stage>
)

/**
 * The switch reports the new value, and storing it is what makes the change last. Otherwise the
 * switch would move back.
 */
export function SwitchSliderDemo() {
  const [on, setOn] = useState(false)
  return (
    <Stage card>
      <SwitchSlider type="vertical" textColor="#25a2dc" value={on} onPress={setOn} />
    </Stage>
  )
}

/**
 * The ends are fractions of the circle. `setRange` replaces the whole object, so `changeValue`
 * must deliver both ends, even if only one was dragged.
 */
export function CircleSliderDemo() {
  const [range, setRange] = useState({ startPrecent: 0.1, endPrecent: 0.9 })
  return (
    <Stage card>
      <CircleSlider
        radius={135}
        strokeWidth={10}
        showStartPoint
        showEndPoint
        {...range}
        changeValue={setRange}
      />
    </Stage>
  )
}

export const ProgressDemo = () => (
  <Stage card>
    <Progress.Space
      strokeWidth={2}
      scaleNumber={70}
      style={{ width: 200, height: 200 }}
      foreColor={{ '0%': '#1381FB', '100%': '#00C36C' }}
    />
  </Stage>
)

export const SliderDemo = () => (
  <Stage card>
    <Slider style={{ width: 300 }} thumbTintColor="#FFBE1C" minimumTrackTintColor="#FFBE1C" />
  </Stage>
)

/**
 * The page owns `open`: the button sets it, and cancelling clears it.
 */
export function ModalDemo() {
  const [open, setOpen] = useState(false)
  const color = DynamicColors.titleTextColor.useDynamicValue()
  return (
    <Stage>
      <QButton
        {...testID('modal-open-button')}
        text="Open"
        style={{ minWidth: 160 }}
        onPress={() => setOpen(true)}
      />
      <Modal isVisible={open} title="翻蛋设置" confirmText="保存" onPressCancel={() => setOpen(false)}>
        <Text style={{ color, marginBottom: 22 }}>test</Text>
      </Modal>
    </Stage>
  )
}

/**
 * Publishes its scroll position through the route's parameters, where a header outside this
 * component can read it. The content is 1000 high, so that there is something to scroll on a usual
 * phone.
 */
export function BigTitlePageDemo({ navigation }: { navigation?: { setParams(params: object): void } }) {
  // The initializer runs once, so the same animated value lasts for all renders and the one in the
  // parameters stays current.
  const [scrollY] = useState(() => new Animated.Value(0))
  // Done once after mounting. Later changes go through the animated value itself and need no new
  // parameters.
  useEffect(() => navigation?.setParams({ scrollY }), [])
  const backgroundColor = DynamicColors.screenBackgroundGaryColor.useDynamicValue()
  // The published value starts to grow only after 50: a scroll offset of 30 gives 0, and 120 gives
  // 70. A bounce above the top, with a negative offset, gives 0 too.
  return (
    <BigTitlePage
      pageType="ScrollView"
      headerHeight={100}
      headerTitle="BigTitle"
      headerSubTitle="SubBigTitle"
      style={{ flex: 1, backgroundColor }}
      onScroll={({ nativeEvent }) => scrollY.setValue(Math.max(0, nativeEvent.contentOffset.y - 50))}
    >
      <View style={{ height: 1000, padding: 16, gap: 16 }}>
        {[0, 1, 2, 3, 4].map((i) => (
          <CommonBox key={i} style={{ flex: 1 }} />
        ))}
      </View>
    </BigTitlePage>
  )
}
