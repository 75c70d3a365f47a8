package com.example.douyinshare

import android.content.ActivityNotFoundException
import android.content.ClipData
import android.content.Context
import android.content.Intent
import android.net.Uri
import androidx.core.content.FileProvider
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import java.io.File

/** Hands pictures to Douyin, which offers them for a new post. */
class DouyinShareModule : Module() {
  private val context: Context
    get() = appContext.reactContext ?: throw Exceptions.ReactContextLost()

  override fun definition() = ModuleDefinition {
    Name("DouyinShare")

    AsyncFunction("publishImage") { uri: String -> publish(File(requireNotNull(Uri.parse(uri).path))) }
  }

  private fun publish(picture: File): Map<String, Any> {
    // expo-file-system's FileProvider only covers the cache folder, and the picture may be elsewhere.
    val handed = picture.copyTo(File(context.cacheDir, "douyin.png"), overwrite = true)
    val shared = FileProvider.getUriForFile(context, "${context.packageName}.FileSystemFileProvider", handed)
    val sending = Intent(Intent.ACTION_SEND)
      .setPackage("com.ss.android.ugc.aweme")
      .setType("image/png")
      .putExtra(Intent.EXTRA_STREAM, shared)
      .addFlags(Intent.FLAG_GRANT_READ_URI_PERMISSION or Intent.FLAG_ACTIVITY_NEW_TASK)
    // The read permission holds for the addresses in `clipData`.
    sending.clipData = ClipData.newRawUri(null, shared)
    return try {
      context.startActivity(sending)
      mapOf("success" to true)
    } catch (missing: ActivityNotFoundException) {
      mapOf("success" to false, "message" to "请先安装抖音")
    }
  }
}
