import ExpoModulesCore
import WebKit

/// Clears the cookies and the storage of all web views.
public final class WebDataModule: Module {
  public func definition() -> ModuleDefinition {
    Name("WebData")

    AsyncFunction("clear") { (promise: Promise) in
      // Web views with `sharedCookiesEnabled` copy their cookies from here.
      HTTPCookieStorage.shared.removeCookies(since: .distantPast)
      let types = WKWebsiteDataStore.allWebsiteDataTypes()
      WKWebsiteDataStore.default().removeData(ofTypes: types, modifiedSince: .distantPast) {
        promise.resolve()
      }
    }.runOnQueue(.main)
  }
}
