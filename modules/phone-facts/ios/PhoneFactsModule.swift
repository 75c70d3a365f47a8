import ExpoModulesCore
import UIKit

/// The battery level.
public final class PhoneFactsModule: Module {
  public func definition() -> ModuleDefinition {
    Name("PhoneFacts")

    AsyncFunction("batteryLevel") { () -> Double? in
      UIDevice.current.isBatteryMonitoringEnabled = true
      let level = UIDevice.current.batteryLevel
      return level < 0 ? nil : Double(level)
    }.runOnQueue(.main)
  }
}
