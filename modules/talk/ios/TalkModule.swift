import AVFoundation
import ExpoModulesCore
import UIKit

/** Sets what a category of the audio session cannot say: the screen at the ear, and the loudspeaker before headphones. */
public final class TalkModule: Module {
  private var microphone: AVAudioRecorder?

  public func definition() -> ModuleDefinition {
    Name("Talk")

    AsyncFunction("lead") { (output: String?) -> Void in
      UIDevice.current.isProximityMonitoringEnabled = output == "earpiece"
      // For "speaker" the category says enough. The session refuses this until the talk has it, and is asked again then.
      if output != "speaker" {
        try? AVAudioSession.sharedInstance().overrideOutputAudioPort(output == "loudspeaker" ? .speaker : .none)
      }
    }.runOnQueue(.main)

    // What it hears goes nowhere.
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
