import { ColorPickerDemo } from '@/panel-kit/componentKit/demos/ColorPickerDemo'
import { DemoPage, Index } from '@/panel-kit/componentKit/demos/Index'
import * as demos from '@/panel-kit/componentKit/demos/pages'
import { BarSlider } from './BarSlider'
import { BigTitlePage, NavBarTitle, PageType } from './BigTitlePage'
import { Chart } from './Chart'
import { Circleboard } from './Circleboard'
import { CircleSlider } from './CircleSlider'
import { ColorPicker } from './ColorPicker'
import { CommonBox } from './CommonBox'
import * as hooks from './hooks'
import { IconButton } from './IconButton'
import { Modal } from './Modal'
import { NonePage } from './NonePage'
import { Progress } from './Progress'
import { Slider } from './Slider'
import { StepInput } from './StepInput'
import { StepSlider } from './StepSlider'
import { SwitchSlider } from './SwitchSlider'
import { searchUpComingSchedule } from './searchUpComingSchedule'
import * as steps from './steps'
import * as touchables from './Touchable'
import * as rotation from './useRotation'

/** Components and hooks for downloaded panels, which rely on all names, properties and callbacks: never change one. */
export const componentKit = Object.freeze({
  CommonBox,
  NonePage,
  IconButton,
  Modal,
  ...touchables,
  Circleboard,
  Progress,
  StepSlider,
  Slider,
  BarSlider,
  SwitchSlider,
  CircleSlider,
  StepInput,
  Chart,
  ColorPicker,
  BigTitlePage,
  NavBarTitle,
  PageType,
  ...demos,
  ColorPickerDemo,
  DemoPage,
  Index,
  ...hooks,
  searchUpComingSchedule,
  ...steps,
  ...rotation,
})
