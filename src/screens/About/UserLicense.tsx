/*
 * Shows the terms of use by giving `TermsPage` the type 'agreement'.
 */
import { TermsPage } from './TermsPage'

export default function UserLicense() {
  return <TermsPage type="agreement" />
}
