package com.terravo.pictures

import android.annotation.TargetApi
import android.graphics.Bitmap
import android.graphics.Canvas
import android.graphics.Color
import android.graphics.ColorSpace
import android.graphics.ImageDecoder
import android.graphics.PorterDuff
import android.os.Build
import android.util.Size
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import expo.modules.kotlin.sharedobjects.SharedRef
import java.io.File
import java.io.IOException
import kotlin.math.roundToInt

class PicturesModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("Pictures")

    AsyncFunction("writeJpeg") { picture: SharedRef<Bitmap>, path: String, quality: Int ->
      write(picture.ref, path, quality)
    }.runOnQueue(appContext.backgroundCoroutineScope)

    AsyncFunction("writeSmaller") { path: String, target: String, quality: Int, width: Int, height: Int ->
      val picture = if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.P) read(path, width, height) else null
      if (picture != null) write(picture, target, quality)
      picture != null
    }.runOnQueue(appContext.backgroundCoroutineScope)
  }

  /** Decodes a picture and scales it down. Null if the system cannot read it. */
  @TargetApi(Build.VERSION_CODES.P)
  private fun read(path: String, width: Int, height: Int): Bitmap? = try {
    val picture = ImageDecoder.decodeBitmap(ImageDecoder.createSource(File(path))) { decoder, info, _ ->
      // Only JPEGs are scaled down while decoding: there the decoder averages pixels. In other formats it skips whole
      // rows, which could remove the lines of a floor plan.
      if (info.mimeType == "image/jpeg") {
        decoder.setTargetSampleSize(excess(info.size, width, height).toInt().takeHighestOneBit())
      }
      // Hardware bitmaps have a maximum size, which long screenshots exceed.
      decoder.allocator = ImageDecoder.ALLOCATOR_SOFTWARE
      decoder.setTargetColorSpace(ColorSpace.get(ColorSpace.Named.SRGB))
      // Accepts the part of a damaged image that can be decoded.
      decoder.setOnPartialImageListener { true }
    }
    val scale = excess(Size(picture.width, picture.height), width, height)
    Bitmap.createScaledBitmap(picture, (picture.width / scale).roundToInt(), (picture.height / scale).roundToInt(), true)
  } catch (_: IOException) {
    null
  }

  /** The factor by which to shrink an image until one side has the target length. At least 1: images never grow. */
  private fun excess(size: Size, width: Int, height: Int) =
    maxOf(1.0, minOf(size.width.toDouble() / width, size.height.toDouble() / height))

  private fun write(picture: Bitmap, path: String, quality: Int) {
    val file = File(path)
    file.parentFile?.mkdirs()
    val isWritten = file.outputStream().use { onWhite(picture).compress(Bitmap.CompressFormat.JPEG, quality, it) }
    check(isWritten) { "The picture cannot be written" }
  }

  /** Puts white behind transparent areas: a JPEG would make them black, and hide the black lines of a floor plan. */
  private fun onWhite(picture: Bitmap): Bitmap {
    if (!picture.hasAlpha()) return picture
    val copy = picture.copy(Bitmap.Config.ARGB_8888, true) ?: return picture
    Canvas(copy).drawColor(Color.WHITE, PorterDuff.Mode.DST_OVER)
    return copy
  }
}
