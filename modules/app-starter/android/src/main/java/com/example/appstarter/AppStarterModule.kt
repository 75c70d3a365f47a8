package com.example.appstarter

import android.content.Context
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

/** Opens other apps of the phone. */
class AppStarterModule : Module() {
  private val context: Context
    get() = appContext.reactContext ?: throw Exceptions.ReactContextLost()

  override fun definition() = ModuleDefinition {
    Name("AppStarter")

    AsyncFunction("start") { name: String -> start(name) }
  }

  private fun start(name: String): Boolean {
    val opening = context.packageManager.getLaunchIntentForPackage(name) ?: return false
    context.startActivity(opening)
    return true
  }
}
