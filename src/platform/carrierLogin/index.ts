/*
 * Wraps the carriers' native module in promises and optional calls, so that callers need no check
 * for builds without it. There the questions answer false, the waiting calls resolve at once and
 * the others do nothing. Progress and results of the log-in come as events through `events`, not
 * from `login`.
 */
import { NativeEventEmitter, NativeModules } from 'react-native'
import type { CarrierLogin, CarrierPage, EmbeddedView, LoginEvent } from './types'

type Answer = (answer: { enable: boolean }) => void

/** Native module of the carriers' verification service, in phone builds that include it. */
interface VerificationModule {
  setLoggerEnable(on: boolean): void
  init(params: object, done: () => void): void
  isInitSuccess(answer: Answer): void
  checkLoginEnable(answer: Answer): void
  preLogin(timeout: number, done: () => void): void
  addLoginCustomConfig(page: CarrierPage, views: EmbeddedView[]): void
  login(closeWhenDone: boolean, timeout: number): void
  dismissLoginPage(): void
  confirmPrivacyAgreeAndLogin?(): void
  setLicenseOverlayInteractive?(on: boolean): void
}

/**
 * Undefined in builds without the module; `available` tells callers so.
 */
const module: VerificationModule | undefined = NativeModules.JVerificationModule
const events = module && new NativeEventEmitter(NativeModules.JVerificationModule)

/**
 * Turns a callback with `enable` into a promise; without a function to ask, the answer is false.
 */
const isEnabled = (ask?: (answer: Answer) => void) =>
  new Promise<boolean>((resolve) => (ask ? ask(({ enable }) => resolve(enable)) : resolve(false)))

const completed = (call?: (done: () => void) => void) =>
  new Promise<void>((resolve) => (call ? call(resolve) : resolve()))

export const OneKeyLoginNative: CarrierLogin = {
  available: !!module,
  setLoggerEnable: (on) => module?.setLoggerEnable(on),
  // Passes undefined without a module, so `completed` resolves at once. The arrow function keeps
  // the call a method call on `module`.
  init: (params) => completed(module && ((ready) => module.init(params, ready))),
  isInitSuccess: () => isEnabled(module && ((answer) => module.isInitSuccess(answer))),
  checkLoginEnable: () => isEnabled(module && ((answer) => module.checkLoginEnable(answer))),
  preLogin: (timeout) => completed(module && ((ready) => module.preLogin(timeout, ready))),
  addLoginCustomConfig: (page, views) => module?.addLoginCustomConfig(page, views),
  login: (timeout) => module?.login(true, timeout),
  dismissLoginPage: () => module?.dismissLoginPage(),
  // `void` drops the subscription, so a listener added here can't be removed later.
  addLoginEventListener: (listener) =>
    void events?.addListener('LoginEvent', (event) => listener(event as LoginEvent)),
  addUncheckBoxEventListener: (listener) => void events?.addListener('UncheckBoxCallBack', () => listener()),
  // The second `?.` covers a module that is present but lacks this method; the call then does
  // nothing.
  confirmPrivacyAgreeAndLogin: () => module?.confirmPrivacyAgreeAndLogin?.(),
  setLicenseOverlayInteractive: (on) => module?.setLicenseOverlayInteractive?.(on),
}
