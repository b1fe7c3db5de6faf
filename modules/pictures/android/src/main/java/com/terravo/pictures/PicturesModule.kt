package com.terravo.pictures

import android.graphics.Bitmap
import android.graphics.Canvas
import android.graphics.Color
import android.graphics.PorterDuff
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import expo.modules.kotlin.sharedobjects.SharedRef
import java.io.File

class PicturesModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("Pictures")

    AsyncFunction("writeJpeg") { picture: SharedRef<Bitmap>, path: String, quality: Int ->
      val file = File(path)
      file.parentFile?.mkdirs()
      val isWritten = file.outputStream().use {
        onWhite(picture.ref).compress(Bitmap.CompressFormat.JPEG, quality, it)
      }
      check(isWritten) { "The picture cannot be written" }
    }.runOnQueue(appContext.backgroundCoroutineScope)
  }

  /** A JPEG knows no transparency: a plan's black lines would lie on black. */
  private fun onWhite(picture: Bitmap): Bitmap {
    if (!picture.hasAlpha()) return picture
    val copy = picture.copy(Bitmap.Config.ARGB_8888, true) ?: return picture
    Canvas(copy).drawColor(Color.WHITE, PorterDuff.Mode.DST_OVER)
    return copy
  }
}
