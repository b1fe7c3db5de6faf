@file:Suppress("DEPRECATION")

package com.terravo.talk

import android.content.Context
import android.media.AudioDeviceCallback
import android.media.AudioDeviceInfo
import android.media.AudioManager
import android.os.Build
import android.os.PowerManager
import android.util.Log
import expo.modules.kotlin.types.Enumerable

/**
 * Where a call is heard. Connected headphones take precedence over EARPIECE and SPEAKER, but not over LOUDSPEAKER: that
 * is the speaker when the user has chosen it.
 */
enum class Output(val value: String) : Enumerable {
  EARPIECE("earpiece"),
  SPEAKER("speaker"),
  LOUDSPEAKER("loudspeaker")
}

private val PLUGGED_IN = listOf(
  AudioDeviceInfo.TYPE_WIRED_HEADSET,
  AudioDeviceInfo.TYPE_WIRED_HEADPHONES,
  AudioDeviceInfo.TYPE_USB_HEADSET,
  // USB headphones without a microphone.
  AudioDeviceInfo.TYPE_USB_DEVICE
)

/** In order of preference. */
private val HEADPHONES = PLUGGED_IN + listOf(
  AudioDeviceInfo.TYPE_BLUETOOTH_SCO,
  AudioDeviceInfo.TYPE_BLE_HEADSET,
  AudioDeviceInfo.TYPE_HEARING_AID
)

/**
 * Keeps the phone in call mode until `end`: pauses other apps' music, uses headphones as soon as they are connected,
 * and turns the screen and its touches off while the phone is held to the ear.
 */
internal class Talk(context: Context, onTelephone: (isOn: Boolean) -> Unit) {
  private val audio = context.getSystemService(Context.AUDIO_SERVICE) as AudioManager
  private val power = context.getSystemService(Context.POWER_SERVICE) as PowerManager
  private val darkness = power.newWakeLock(PowerManager.PROXIMITY_SCREEN_OFF_WAKE_LOCK, "terravo:talk")

  /** Ignores the loss of the audio focus: the call goes on while another app plays sound. */
  private val ignore = AudioManager.OnAudioFocusChangeListener {}
  private var output = Output.SPEAKER
  private var isBluetoothWanted = false
  private var hasEnded = false
  private var stopWatching = {}

  private val devices = object : AudioDeviceCallback() {
    override fun onAudioDevicesAdded(added: Array<out AudioDeviceInfo>) {
      // Plugging headphones in replaces the user's earlier choice of the loudspeaker.
      if (output == Output.LOUDSPEAKER && added.any { it.type in PLUGGED_IN }) output = Output.SPEAKER
      route()
    }

    override fun onAudioDevicesRemoved(removed: Array<out AudioDeviceInfo>) = route()
  }

  init {
    darkness.setReferenceCounted(false)
    audio.requestAudioFocus(ignore, AudioManager.STREAM_VOICE_CALL, AudioManager.AUDIOFOCUS_GAIN_TRANSIENT)
    audio.mode = AudioManager.MODE_IN_COMMUNICATION
    audio.registerAudioDeviceCallback(devices, null)
    if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.S) {
      // The listener may be called once more after it was removed.
      val watcher = AudioManager.OnModeChangedListener {
        if (!hasEnded) onTelephone(it == AudioManager.MODE_IN_CALL)
      }
      audio.addOnModeChangedListener(context.mainExecutor, watcher)
      stopWatching = { audio.removeOnModeChangedListener(watcher) }
    }
  }

  fun lead(output: Output) {
    this.output = output
    route()
  }

  fun end() {
    hasEnded = true
    audio.unregisterAudioDeviceCallback(devices)
    stopWatching()
    brighten()
    orLog {
      if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.S) {
        audio.clearCommunicationDevice()
      } else {
        audio.isSpeakerphoneOn = false
        connectBluetooth(false)
      }
    }
    audio.mode = AudioManager.MODE_NORMAL
    audio.abandonAudioFocus(ignore)
  }

  private fun route() = orLog {
    // A device callback may still arrive after the call has ended.
    if (hasEnded) return@orLog
    val present = if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.S) {
      audio.availableCommunicationDevices
    } else {
      audio.getDevices(AudioManager.GET_DEVICES_OUTPUTS).toList()
    }
    val wanted = when (output) {
      Output.LOUDSPEAKER -> listOf(AudioDeviceInfo.TYPE_BUILTIN_SPEAKER)
      Output.SPEAKER -> HEADPHONES + AudioDeviceInfo.TYPE_BUILTIN_SPEAKER
      // The speaker is the last choice, for tablets, which have no earpiece.
      Output.EARPIECE ->
        HEADPHONES + AudioDeviceInfo.TYPE_BUILTIN_EARPIECE + AudioDeviceInfo.TYPE_BUILTIN_SPEAKER
    }
    val device = wanted.firstNotNullOfOrNull { type -> present.find { it.type == type } }
    if (device != null) {
      if (device.type == AudioDeviceInfo.TYPE_BUILTIN_EARPIECE) darkness.acquire() else brighten()
      if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.S) {
        audio.setCommunicationDevice(device)
      } else {
        audio.isSpeakerphoneOn = device.type == AudioDeviceInfo.TYPE_BUILTIN_SPEAKER
        connectBluetooth(device.type == AudioDeviceInfo.TYPE_BLUETOOTH_SCO)
      }
    }
  }

  /** Never starts Bluetooth twice in a row: Android disconnects it only after as many stops as starts. */
  private fun connectBluetooth(isWanted: Boolean) {
    if (isBluetoothWanted == isWanted) return
    isBluetoothWanted = isWanted
    if (isWanted) audio.startBluetoothSco() else audio.stopBluetoothSco()
    audio.isBluetoothScoOn = isWanted
  }

  /** Turns the screen on, but only once the phone has left the ear. */
  private fun brighten() {
    if (darkness.isHeld) darkness.release(PowerManager.RELEASE_FLAG_WAIT_FOR_NO_PROXIMITY)
  }

  /**
   * Logs errors instead of throwing them: headphones may be disconnected while they are being selected. The device
   * callback then selects another output.
   */
  private fun orLog(change: () -> Unit) {
    try {
      change()
    } catch (error: RuntimeException) {
      Log.w("Talk", error)
    }
  }
}
