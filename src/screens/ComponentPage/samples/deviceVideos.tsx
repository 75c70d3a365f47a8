/*
 * Offers a button for each entry of `CHOICES` and loops the chosen video below them. The index in
 * `chosen` leads to an entry, its name to a component in `deviceVideos`, and its optional third
 * part becomes extra props.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { ProcessButton } from '@/panel-kit/templateComponents/buttons'
import { deviceVideos } from '@/panel-kit/templateComponents/deviceVideos'

export const title = 'Videos of appliances'

/**
 * Ties the names to the keys of `deviceVideos`, so a misspelt one fails the type check.
 */
type Name = keyof typeof deviceVideos
const CHOICES: [text: string, name: Name, choice?: object][] = [
  ['Boil check', 'BoilCheckVideo'],
  ['Boil check, page', 'BoilCheckVideo8026'],
  ['Clean', 'CleanVideo', { videoType: 'boiling' }],
  ['Water', 'VideoWithExpo', { accessory: 2 }],
  ['Comfort cycle', 'Video6453W', { mode: 'comfort_light' }],
  ['Cup', 'GuideVideo', { variant: 'cupInstall' }],
  ['Wakes', 'OpenSence8026'],
  ['Changes', 'AlterSence8026'],
  ['Wakes, tank', 'OpenSence8027'],
  ['Changes, tank', 'AlterSence8027'],
  ['Lid', 'OpenVideo9362'],
  ['Door', 'OpenVideo9246', { animationType: 'open_door_lift_animation' }],
  ['Remote', 'RemoteControlVideo'],
]

/** Plays one video at a time, as a panel does. */
export function Sample() {
  // At -1 nothing is chosen: `CHOICES[-1]` is undefined, the empty array steps in, and no player
  // is drawn.
  const [chosen, setChosen] = useState(-1)
  const [, name, choice] = CHOICES[chosen] ?? []
  const Video = name && deviceVideos[name]
  // Keyed by index, so each new choice mounts a fresh player. The fixed props follow the spread
  // and win over `choice`.
  return (
    <View style={{ flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 8 }}>
      {CHOICES.map(([text], index) => (
        <ProcessButton
          key={text}
          width={140}
          height={44}
          theme={index === chosen ? 'tint' : ''}
          onPress={() => setChosen(index)}
        >
          {text}
        </ProcessButton>
      ))}
      {Video && <Video key={chosen} {...choice} shouldPlay isLooping style={{ width: 240, height: 240 }} />}
    </View>
  )
}
