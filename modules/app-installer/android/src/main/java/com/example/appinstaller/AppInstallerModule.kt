package com.example.appinstaller

import android.content.Context
import android.content.Intent
import android.content.pm.PackageInfo
import android.content.pm.PackageManager
import android.net.Uri
import android.os.Build
import android.provider.Settings
import androidx.core.content.FileProvider
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import java.io.File

/** Hands a newer version of this app to the phone's installer. */
class AppInstallerModule : Module() {
  private val context: Context
    get() = appContext.reactContext ?: throw Exceptions.ReactContextLost()

  override fun definition() = ModuleDefinition {
    Name("AndroidInstallModule")

    AsyncFunction("hasInstallPermission") {
      Build.VERSION.SDK_INT < Build.VERSION_CODES.O || context.packageManager.canRequestPackageInstalls()
    }
    AsyncFunction("openInstallPermissionPage") {
      if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.O) {
        open(Intent(Settings.ACTION_MANAGE_UNKNOWN_APP_SOURCES, Uri.parse("package:${context.packageName}")))
      }
    }
    AsyncFunction("install") { uri: String -> install(uri) }
  }

  private fun install(uri: String): Boolean {
    val file = File(requireNotNull(Uri.parse(uri).path))
    if (!isOfThisApp(file)) return false
    // expo-file-system's FileProvider covers the app's cache, where the package lies.
    val shared = FileProvider.getUriForFile(context, "${context.packageName}.FileSystemFileProvider", file)
    open(
      Intent(Intent.ACTION_VIEW)
        .setDataAndType(shared, "application/vnd.android.package-archive")
        .addFlags(Intent.FLAG_GRANT_READ_URI_PERMISSION),
    )
    return true
  }

  private fun open(intent: Intent) = context.startActivity(intent.addFlags(Intent.FLAG_ACTIVITY_NEW_TASK))

  /** Whether the file is a package of this app with the same signers. A truncated or changed one isn't. */
  // Android 9 has no `signingInfo` for package files, so the deprecated `signatures` are compared.
  @Suppress("DEPRECATION")
  private fun isOfThisApp(file: File): Boolean {
    val manager = context.packageManager
    val given = manager.getPackageArchiveInfo(file.path, PackageManager.GET_SIGNATURES) ?: return false
    val own = manager.getPackageInfo(context.packageName, PackageManager.GET_SIGNATURES)
    return given.packageName == own.packageName && signers(given).isNotEmpty() && signers(given) == signers(own)
  }

  @Suppress("DEPRECATION")
  private fun signers(info: PackageInfo) = info.signatures.orEmpty().toSet()
}
