package com.terravo.talk

import android.content.BroadcastReceiver
import android.content.Context
import android.content.Intent
import android.content.IntentFilter
import android.media.AudioManager
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

private const val GONE = "gone"

/** Reports when headphones are disconnected, so that the app can pause what would now play through the speaker. */
class HeadphonesModule : Module() {
  private val receiver = object : BroadcastReceiver() {
    override fun onReceive(context: Context, intent: Intent) = sendEvent(GONE)
  }
  private var listening: Context? = null

  override fun definition() = ModuleDefinition {
    Name("Headphones")

    Events(GONE)

    OnStartObserving {
      stop()
      listening = appContext.reactContext
      listening?.registerReceiver(receiver, IntentFilter(AudioManager.ACTION_AUDIO_BECOMING_NOISY))
    }

    OnStopObserving { stop() }

    OnDestroy { stop() }
  }

  private fun stop() {
    listening?.unregisterReceiver(receiver)
    listening = null
  }
}
