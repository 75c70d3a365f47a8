import ExpoModulesCore

/// The lists that the home screen's widgets show, stored where native code can read them without JavaScript.
public final class WidgetStoreModule: Module {
  private static let names = ["ControlDeviceList", "StateDeviceList", "SceneList"]

  public func definition() -> ModuleDefinition {
    Name("RNQenWidgetManager")

    AsyncFunction("saveControlDeviceList") { (entries: [[String: Any]]) in try self.save("ControlDeviceList", entries) }
    AsyncFunction("saveStateDeviceList") { (entries: [[String: Any]]) in try self.save("StateDeviceList", entries) }
    AsyncFunction("saveSceneList") { (entries: [[String: Any]]) in try self.save("SceneList", entries) }

    AsyncFunction("getControlDeviceList") { () -> [String: Any] in self.read("ControlDeviceList") }
    AsyncFunction("getStateDeviceList") { () -> [String: Any] in self.read("StateDeviceList") }
    AsyncFunction("getSceneList") { () -> [String: Any] in self.read("SceneList") }

    AsyncFunction("clearAllData") { () in
      for name in Self.names { UserDefaults.standard.removeObject(forKey: self.key(name)) }
    }
  }

  private func key(_ name: String) -> String {
    return "widgets.\(name)"
  }

  private func save(_ name: String, _ entries: [[String: Any]]) throws {
    // JSONSerialization crashes on invalid entries instead of throwing.
    guard JSONSerialization.isValidJSONObject(entries) else { throw UnreadableEntriesException() }
    UserDefaults.standard.set(try JSONSerialization.data(withJSONObject: entries), forKey: key(name))
  }

  private func read(_ name: String) -> [String: Any] {
    guard let data = UserDefaults.standard.data(forKey: key(name)),
      let entries = try? JSONSerialization.jsonObject(with: data)
    else { return [:] }
    return ["data": entries]
  }
}

private final class UnreadableEntriesException: Exception, @unchecked Sendable {
  override var reason: String {
    return "The widgets can't keep these entries"
  }
}
