package com.example.widgetstore

import android.content.Context
import android.content.SharedPreferences
import expo.modules.kotlin.exception.CodedException
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import org.json.JSONArray
import org.json.JSONObject

/** The lists that the home screen's widgets show, stored where native code can read them while the app is closed. */
class WidgetStoreModule : Module() {
  private val store: SharedPreferences
    get() = (appContext.reactContext ?: throw Exceptions.ReactContextLost())
      .getSharedPreferences("widgets", Context.MODE_PRIVATE)

  override fun definition() = ModuleDefinition {
    Name("RNQenWidgetManager")

    AsyncFunction("saveControlDeviceList") { entries: List<Map<String, Any?>> -> save("ControlDeviceList", entries) }
    AsyncFunction("saveStateDeviceList") { entries: List<Map<String, Any?>> -> save("StateDeviceList", entries) }
    AsyncFunction("saveSceneList") { entries: List<Map<String, Any?>> -> save("SceneList", entries) }

    AsyncFunction("getControlDeviceList") { read("ControlDeviceList") }
    AsyncFunction("getStateDeviceList") { read("StateDeviceList") }
    AsyncFunction("getSceneList") { read("SceneList") }

    AsyncFunction("clearAllData") { write(store.edit().clear()) }
  }

  private fun save(name: String, entries: List<Map<String, Any?>>) =
    write(store.edit().putString(name, JSONArray(entries).toString()))

  private fun read(name: String) = mapOf("data" to store.getString(name, null)?.let { plain(JSONArray(it)) })

  private fun write(change: SharedPreferences.Editor) {
    if (!change.commit()) throw CodedException("The widgets' lists can't be written")
  }

  private fun plain(value: Any?): Any? = when (value) {
    JSONObject.NULL -> null
    is JSONArray -> List(value.length()) { plain(value.get(it)) }
    is JSONObject -> value.keys().asSequence().associateWith { plain(value.get(it)) }
    else -> value
  }
}
