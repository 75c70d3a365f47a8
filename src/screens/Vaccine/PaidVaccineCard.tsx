import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { PaidVaccineOption } from '@/services/rest/vaccines'
import { CardTick, VaccineCard } from './VaccineCard'

interface Props {
  vaccine: PaidVaccineOption
  checked: boolean
  /** It is in the plan already. */
  disabled: boolean
  onToggle: () => void
}

/** A dose that a baby can have besides the free ones. */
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
