@file:Suppress("DEPRECATION")

package com.terravo.buttons

import android.graphics.Color
import android.os.Build
import androidx.core.view.WindowCompat
import expo.modules.kotlin.functions.Queues
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

/** React Native's background colours of the navigation bar in a light and in a dark app. */
private val LIGHT = Color.argb(0xe6, 0xff, 0xff, 0xff)
private val DARK = Color.argb(0x80, 0x1b, 0x1b, 0x1b)

/** Colors Android's navigation bar, which lies over the page. */
class SystemButtonsModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("SystemButtons")

    AsyncFunction("setDark") { isDark: Boolean ->
      appContext.currentActivity?.window?.let {
        // Only Android 8 and 9 need a colour. Before, the bar is always dark; later, it adapts itself to the page.
        if (Build.VERSION.SDK_INT in Build.VERSION_CODES.O until Build.VERSION_CODES.Q) {
          it.navigationBarColor = if (isDark) DARK else LIGHT
        }
        WindowCompat.getInsetsController(it, it.decorView).isAppearanceLightNavigationBars = !isDark
      }
      Unit
    }.runOnQueue(Queues.MAIN)
  }
}
