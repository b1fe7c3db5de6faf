import AVFoundation
import ExpoModulesCore
import UIKit

/**
 * Controls what an audio session's category does not: turns the screen off at the ear, and plays a call through the
 * loudspeaker although headphones are connected.
 */
public final class TalkModule: Module {
  private var microphone: AVAudioRecorder?

  public func definition() -> ModuleDefinition {
    Name("Talk")

    AsyncFunction("lead") { (output: String?) -> Void in
      UIDevice.current.isProximityMonitoringEnabled = output == "earpiece"
      // "speaker" needs no override, since the session's category selects it. Ignores errors: the session refuses an
      // override until the call is active, and then the app calls `lead` again.
      if output != "speaker" {
        try? AVAudioSession.sharedInstance().overrideOutputAudioPort(output == "loudspeaker" ? .speaker : .none)
      }
    }.runOnQueue(.main)

    // Records to /dev/null to keep the microphone open: in the background iOS lets no app open it.
    AsyncFunction("keepMicrophone") { (isKept: Bool) -> Void in
      self.microphone?.stop()
      self.microphone = nil
      if isKept {
        let settings: [String: Any] = [
          AVFormatIDKey: Int(kAudioFormatAppleLossless),
          AVSampleRateKey: 44_100.0,
          AVNumberOfChannelsKey: 1
        ]
        let microphone = try AVAudioRecorder(url: URL(fileURLWithPath: "/dev/null"), settings: settings)
        microphone.record()
        self.microphone = microphone
      }
    }.runOnQueue(.main)

    OnDestroy {
      self.microphone?.stop()
    }
  }
}
