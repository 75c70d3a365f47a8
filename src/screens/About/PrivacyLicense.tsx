/*
 * Shows the privacy policy by giving `TermsPage` the type 'private'.
 */
import { TermsPage } from './TermsPage'

export default function PrivacyLicense() {
  return <TermsPage type="private" />
}
