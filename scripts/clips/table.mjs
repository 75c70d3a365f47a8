/*
 * Pairs each clip's name with a frame and a finished drawing. The scene functions are called while
 * this module loads, so an error in one of them stops the import of the whole table. Where two
 * clips differ in one detail, the same function serves both with another argument. The cabinet's
 * clips are put together from three pairs of start and end states.
 */
import * as scene from './scenes.mjs'
import { envelope, openingFilm } from './story.mjs'

/**
 * Equal start and end mean that a part keeps still. closed, down and dark are the same numbers;
 * the names only tell the reader which argument of cabinet is meant.
 */
const STILL = { closed: [0, 0], open: [1, 1], down: [0, 0], up: [1, 1], dark: [0, 0], lit: [1, 1] }
const { closed, open, down, up, dark, lit } = STILL
/**
 * The position of the argument decides what goes on or off. For example, cabinet(open, goesOff,
 * lit) passes [1, 1], [1, 0], [1, 1]: only the second part changes.
 */
const [goesOn, goesOff] = [
  [0, 1],
  [1, 0],
]

/** Every clip by its name: its frame (square, tall, wide, a whole page, or one of the yearly report) and what it shows. */
export const clips = {
  'boil-check': ['square', scene.boilCheck()],
  '8026fdjc': ['page', scene.boilCheck()],
  open_sence8026: ['page', scene.wakes(false)],
  alter_sence8026: ['page', scene.alters(false)],
  open_sence8027: ['page', scene.wakes(true)],
  alter_sence8027: ['page', scene.alters(true)],
  '9362openVideo': ['page', scene.opensLid()],
  accessory_video: ['square', scene.cleansAccessories(false)],
  light_accessory_video: ['square', scene.cleansAccessories(true)],
  boil_video: ['square', scene.boilsWater(false)],
  light_boil_video: ['square', scene.boilsWater(true)],
  normal_video: ['square', scene.pumps(2)],
  sxh_video: ['square', scene.pumps(5)],
  measure_nipple: ['page', scene.measures()],
  cup_install: ['page', scene.putsCupOn()],
  bottle_install: ['page', scene.screwsBottleOn()],
  'clean-startup': ['tall', scene.fills()],
  'clean-heating': ['tall', scene.heats()],
  'clean-boil': ['tall', scene.beginsToBoil()],
  'clean-boiling': ['tall', scene.boils()],
  'clean-output': ['tall', scene.runsOut()],
  openVideo9246: ['square', scene.cabinet(closed, goesOn, goesOn)],
  closeVideo9246: ['square', scene.cabinet(closed, goesOff, goesOff)],
  openDoor9246: ['square', scene.cabinet(goesOn, down, lit)],
  closeDoor9246: ['square', scene.cabinet(goesOff, down, lit)],
  openDoorAndLift9246: ['square', scene.cabinet(goesOn, goesOn, lit)],
  closeDoorAndLift9246: ['square', scene.cabinet(goesOff, goesOff, lit)],
  openDoorStillAndLift9246: ['square', scene.cabinet(open, goesOn, lit)],
  closeDoorStillAndLift9246: ['square', scene.cabinet(open, goesOff, lit)],
  normal9246: ['square', scene.cabinet(closed, down, lit)],
  openDoorNormal9246: ['square', scene.cabinet(open, up, lit)],
  closeNormal9246: ['square', scene.cabinet(closed, down, dark)],
  Opening_Screen: ['film', openingFilm()],
  page_14: ['loop', envelope()],
  remote_control_video: ['square', scene.remoteControl()],
  widget_help: ['wide', scene.addsWidget()],
}
