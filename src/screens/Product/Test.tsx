import { WheelListPicker } from '@/components/wheels/WheelListPicker'

const rows = [1, 2, 3, 4, 5].map((value) => ({ label: `${value}`, value }))

/** A bare wheel, to try it on a phone. */
export default function Test() {
  return <WheelListPicker data={rows} />
}
