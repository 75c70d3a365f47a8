/*
 * Presents a paid vaccine as a checkbox on a `VaccineCard`; the selection itself is kept by the
 * parent.
 */
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { PaidVaccineOption } from '@/services/rest/vaccines'
import { CardTick, VaccineCard } from './VaccineCard'

interface Props {
  vaccine: PaidVaccineOption
  /**
   * Independent of `disabled`, which dims the tick but doesn't set it.
   */
  checked: boolean
  /** The vaccine is already in the plan. */
  disabled: boolean
  /**
   * Withheld from the card while `disabled`, which is what makes the card ignore taps.
   */
  onToggle: () => void
}

/** A paid vaccine that can be selected. */
export const PaidVaccineCard = ({ vaccine, checked, disabled, onToggle }: Props) => (
  <VaccineCard
    {...testID(`PAID_${vaccine.vaccineInfoId}`)}
    accessibilityRole="checkbox"
    aria-checked={checked}
    vaccine={vaccine}
    isPaid
    note={disabled ? translate('已在接种计划中') : undefined}
    isNoteBright
    onPress={disabled ? undefined : onToggle}
  >
    <CardTick checked={checked} isDimmed={disabled} />
  </VaccineCard>
)
