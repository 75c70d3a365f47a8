import type { ComponentProps } from 'react'
import { useWindowDimensions } from 'react-native'
import { FormSubmitButton } from '@/components/forms/FormSubmitButton'

/** A submit button that is half as wide as the screen, or wider if its text needs that. */
export const HalfButton = (props: Omit<ComponentProps<typeof FormSubmitButton>, 'style'>) => (
  <FormSubmitButton
    {...props}
    style={{ alignSelf: 'center', minWidth: useWindowDimensions().width / 2, paddingHorizontal: 20 }}
  />
)
