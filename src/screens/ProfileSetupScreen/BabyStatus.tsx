/*
 * Lets the user pick one of three cards and passes the choice on in two steps. Each selection goes
 * to `onBabyStatusChange` at once, while `onEmbeddedNext` gets the matching entry of `RESULTS`
 * when the footer's button is pressed. The selection is kept here, and the parent's
 * `initialBabyStatus` only gives its first value.
 */
import { useEffect, useState } from 'react'
import { ScrollView, View } from 'react-native'
import { translate } from '@/config/i18n/translate'
import { FontText } from '@/theme/FontText'
import { BabyStatusOption } from './BabyStatusOption'
import { colours, FooterButton, styles as look } from './look'

/** 1: born, 2: expected, 3: trying to conceive. */
export type Status = 1 | 2 | 3

/**
 * `outcome` tells the cases apart, and within 'baby_info' `mode` and `babyStatus` go together.
 * Somebody trying to conceive has no baby to describe, so that case carries nothing else.
 */
export type StatusResult =
  | { outcome: 'trying' }
  | { outcome: 'baby_info'; mode: 'born'; babyStatus: 1 }
  | { outcome: 'baby_info'; mode: 'pregnant'; babyStatus: 2 }

interface Props {
  initialBabyStatus?: Status
  onBabyStatusChange: (status: Status) => void
  onEmbeddedPrev: () => void
  onEmbeddedNext: (result: StatusResult) => void
}

const PREGNANCY_TEXT = '获取孕期周报，为新生命做好准备'
/**
 * `as const` keeps each `status` as the literal 1, 2 or 3, so that it fits `Status`; otherwise it
 * would widen to `number`.
 */
const OPTIONS = [
  {
    status: 1,
    title: '宝宝已出生',
    description: '开始记录成长点滴与每日喂养',
    icon: require('@/assets/images/icon_chushen.png'),
    iconSize: { width: 18, height: 18 },
  },
  {
    status: 2,
    title: '怀孕中',
    description: PREGNANCY_TEXT,
    icon: require('@/assets/images/icon_huaiyun.png'),
    iconSize: { width: 9, height: 22 },
  },
  {
    status: 3,
    title: '备孕中',
    description: PREGNANCY_TEXT,
    icon: require('@/assets/images/icon_beiyun.png'),
    iconSize: { width: 20, height: 18 },
  },
] as const

/**
 * Typed as a `Record`, so a new status won't compile until it has a result.
 */
const RESULTS: Record<Status, StatusResult> = {
  1: { outcome: 'baby_info', mode: 'born', babyStatus: 1 },
  2: { outcome: 'baby_info', mode: 'pregnant', babyStatus: 2 },
  3: { outcome: 'trying' },
}

/** Asks whether the baby is born, expected or planned. */
export function BabyStatus(props: Props) {
  const [selected, setSelected] = useState(props.initialBabyStatus)
  // Updates the card and the parent together; setting `selected` alone would leave the parent with
  // the old status.
  const select = (status: Status) => {
    setSelected(status)
    props.onBabyStatusChange(status)
  }
  // Reports a preset status as if it had been tapped, so the parent hears of it even if the user
  // goes straight on. It runs once, and later changes of the prop are ignored.
  useEffect(() => {
    if (props.initialBabyStatus) select(props.initialBabyStatus)
  }, [])
  // No status is 0, so `selected` is falsy only before a choice. Until then the second button is
  // disabled and reads '下一步'; afterwards it reads '完成并开启'. The check in its `onPress` also rules
  // out `undefined` for the lookup in `RESULTS`.
  return (
    <>
      <ScrollView contentContainerStyle={[look.content, { gap: 14 }]}>
        <FontText style={{ marginHorizontal: 4, fontSize: 14, lineHeight: 21, color: colours.grey }}>
          {translate('为了提供更精准的喂养建议与成长里程碑提醒，请告诉我们宝宝的状态。')}
        </FontText>
        {OPTIONS.map(({ status, title, description, ...option }) => (
          <BabyStatusOption
            key={status}
            {...option}
            title={translate(title)}
            description={translate(description)}
            selected={selected === status}
            onPress={() => select(status)}
          />
        ))}
      </ScrollView>
      <View style={look.footer}>
        <FooterButton text={translate('上一步')} pale onPress={props.onEmbeddedPrev} />
        <FooterButton
          text={translate(selected ? '完成并开启' : '下一步')}
          disabled={!selected}
          onPress={() => selected && props.onEmbeddedNext(RESULTS[selected])}
        />
      </View>
    </>
  )
}
