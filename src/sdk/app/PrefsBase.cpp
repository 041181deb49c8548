/*
 * Passes typed reads and writes on to the shared preferences, with the caller's default for a
 * missing value. Times take the way through text and share the string functions.
 */
#include "sdk/app/PrefsBase.h"

#include "engine/Numbers.h"
#include "engine/Preferences.h"

using engine::Preferences;

int PrefsBase::getInt(std::string_view key, int valdef) {
  return Preferences::shared().readInt(key, valdef);
}
void PrefsBase::setInt(std::string_view key, int val) {
  Preferences::shared().writeInt(key, val);
}

float PrefsBase::getFloat(std::string_view key, float valdef) {
  return Preferences::shared().readFloat(key, valdef);
}
void PrefsBase::setFloat(std::string_view key, float val) {
  Preferences::shared().writeFloat(key, val);
}

std::string PrefsBase::getString(std::string_view key, std::string_view valdef) {
  return Preferences::shared().readText(key, valdef);
}
void PrefsBase::setString(std::string_view key, std::string_view val) {
  Preferences::shared().writeText(key, val);
}

bool PrefsBase::HasKey(std::string_view key) {
  return Preferences::shared().has(key);
}

std::int64_t PrefsBase::getTime(std::string_view key) {
  // A missing key yields "0" and so takes the same path as a stored time.
  return engine::wholeOrZero<std::int64_t>(getString(key, "0"));
}
void PrefsBase::setTime(std::string_view key, std::int64_t milliseconds) {
  // Text, because a 32-bit int holds less than 25 days of milliseconds and a float would round
  // them.
  setString(key, std::to_string(milliseconds));
}
