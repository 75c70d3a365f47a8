import ExpoModulesCore
import WebKit

/// What web pages have stored.
public final class WebDataModule: Module {
  public func definition() -> ModuleDefinition {
    Name("WebData")

    AsyncFunction("clear") { (promise: Promise) in
      // Web views that share cookies take them from here, too.
      HTTPCookieStorage.shared.removeCookies(since: .distantPast)
      let types = WKWebsiteDataStore.allWebsiteDataTypes()
      WKWebsiteDataStore.default().removeData(ofTypes: types, modifiedSince: .distantPast) {
        promise.resolve()
      }
    }.runOnQueue(.main)
  }
}
