import CoreBluetooth
import ExpoModulesCore
import Network
import NetworkExtension

/// The name of the Wi-Fi network and the state of Bluetooth, each with an event for changes.
public final class PhoneRadioModule: Module {
  private lazy var radio = Radio { [weak self] state in self?.sendEvent("bluetooth", ["state": state]) }
  private var monitor: NWPathMonitor?
  private var ssid: String?

  public func definition() -> ModuleDefinition {
    Name("PhoneRadio")
    Events("wifi", "bluetooth")

    AsyncFunction("wifiName") { (promise: Promise) in
      NEHotspotNetwork.fetchCurrent { network in promise.resolve(network?.ssid) }
    }

    AsyncFunction("bluetooth") { () -> String in
      return self.radio.state
    }.runOnQueue(.main)

    OnStartObserving("wifi") { self.watchWifi() }
    OnStopObserving("wifi") {
      self.monitor?.cancel()
      self.monitor = nil
    }
    OnStartObserving("bluetooth") {
      DispatchQueue.main.async { _ = self.radio.state }
    }
  }

  private func watchWifi() {
    guard monitor == nil else { return }
    let monitor = NWPathMonitor()
    monitor.pathUpdateHandler = { [weak self] _ in
      NEHotspotNetwork.fetchCurrent { network in
        DispatchQueue.main.async { self?.tell(network?.ssid) }
      }
    }
    monitor.start(queue: .main)
    self.monitor = monitor
  }

  private func tell(_ name: String?) {
    guard name != ssid else { return }
    ssid = name
    sendEvent("wifi", ["name": name])
  }
}

/// The Bluetooth state. `manager` is lazy: once it exists, the phone asks for the Bluetooth permission.
private final class Radio: NSObject, CBCentralManagerDelegate {
  private let tell: (String) -> Void
  private lazy var manager = CBCentralManager(
    delegate: self, queue: .main, options: [CBCentralManagerOptionShowPowerAlertKey: false])

  init(tell: @escaping (String) -> Void) {
    self.tell = tell
  }

  var state: String {
    switch manager.state {
    case .poweredOn: return "on"
    case .poweredOff: return "off"
    case .unauthorized: return "unauthorized"
    case .unsupported: return "missing"
    default: return "changing"
    }
  }

  func centralManagerDidUpdateState(_ central: CBCentralManager) {
    tell(state)
  }
}
