import type { FormPageProps } from '@/components/forms/FormPage'

/** Look of the button that saves feedings and the appliances to synchronise. */
export const saveButton = (height: number): Pick<FormPageProps, 'buttonStyle' | 'buttonTextStyle'> => ({
  buttonStyle: {
    height,
    borderRadius: height / 2,
    backgroundImage: 'linear-gradient(to right, #FF8E55, #FE6B00)',
    boxShadow: '0px 4px 8px rgba(254,107,0,0.25)',
  },
  buttonTextStyle: { fontSize: 16, fontWeight: '600', color: '#fff' },
})
