package com.example.phonefacts

import android.content.Context
import android.content.pm.PackageManager
import android.net.Uri
import android.os.BatteryManager
import android.os.Build
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

/** Battery level, the store that installed the app, its task, its folder for logs and the manifest's meta-data. */
class PhoneFactsModule : Module() {
  private val context: Context
    get() = appContext.reactContext ?: throw Exceptions.ReactContextLost()

  override fun definition() = ModuleDefinition {
    Name("PhoneFacts")

    AsyncFunction("batteryLevel") { batteryLevel() }
    AsyncFunction("installer") { installer() }
    AsyncFunction("task") { appContext.currentActivity?.taskId }
    Function("logFolder") { context.getExternalFilesDir("appLog")?.let { Uri.fromFile(it).toString() } }
    AsyncFunction("metaData") { name: String -> metaData(name) }
  }

  private fun batteryLevel(): Double? {
    val battery = context.getSystemService(Context.BATTERY_SERVICE) as BatteryManager
    val percent = battery.getIntProperty(BatteryManager.BATTERY_PROPERTY_CAPACITY)
    return if (percent in 0..100) percent / 100.0 else null
  }

  private fun metaData(name: String): String? =
    context.packageManager.getApplicationInfo(context.packageName, PackageManager.GET_META_DATA).metaData?.getString(name)

  @Suppress("DEPRECATION")
  private fun installer(): String? = if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.R) {
    context.packageManager.getInstallSourceInfo(context.packageName).installingPackageName
  } else {
    context.packageManager.getInstallerPackageName(context.packageName)
  }
}
