package com.terravo.talk

import android.app.ActivityManager
import android.content.Context
import android.os.Process
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.functions.Queues
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

private const val TELEPHONE = "telephone"

class TalkModule : Module() {
  private var talk: Talk? = null

  override fun definition() = ModuleDefinition {
    Name("Talk")

    Events(TELEPHONE)

    AsyncFunction("lead") { output: Output? ->
      if (output == null) {
        end()
      } else {
        val context = appContext.reactContext ?: throw Exceptions.ReactContextLost()
        val current = talk ?: Talk(context) { sendEvent(TELEPHONE, mapOf("isOn" to it)) }.also { talk = it }
        current.lead(output)
      }
    }.runOnQueue(Queues.MAIN)

    // Swiping the app away ends the call. Android 10 to 13 do not kill an app that has a foreground service, so the
    // user would go on hearing the other side.
    OnActivityDestroys {
      val manager = appContext.reactContext?.getSystemService(Context.ACTIVITY_SERVICE) as ActivityManager?
      if (manager?.appTasks?.isEmpty() == true) Process.killProcess(Process.myPid())
    }

    OnDestroy { end() }
  }

  private fun end() {
    talk?.end()
    talk = null
  }
}
