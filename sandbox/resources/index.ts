import type { Resource } from '../http.ts'
import { session } from './session.ts'

export const resources: Resource[] = [session]
