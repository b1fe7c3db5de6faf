package com.terravo.talk

import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.functions.Queues
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

class TalkModule : Module() {
  private var talk: Talk? = null

  override fun definition() = ModuleDefinition {
    Name("Talk")

    AsyncFunction("lead") { output: Output? ->
      if (output == null) {
        end()
      } else {
        val context = appContext.reactContext ?: throw Exceptions.ReactContextLost()
        val current = talk ?: Talk(context).also { talk = it }
        current.lead(output)
      }
    }.runOnQueue(Queues.MAIN)

    OnDestroy { end() }
  }

  private fun end() {
    talk?.end()
    talk = null
  }
}
