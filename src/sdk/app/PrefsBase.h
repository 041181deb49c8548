#pragma once

#include <string>
#include <string_view>

// Small values that outlive a run: switches, counters, and what remote configuration last said. A key that was never
// set gives its authored value, or the default of whoever asks; no read stores anything.
class PrefsBase {
 public:
  static int getInt(std::string_view key, int valdef);
  static void setInt(std::string_view key, int val);
  static float getFloat(std::string_view key, float valdef);
  static void setFloat(std::string_view key, float val);
  static std::string getString(std::string_view key, std::string_view valdef);
  static void setString(std::string_view key, std::string_view val);
  static bool HasKey(std::string_view key);

  // Times are kept as decimal text; one that can't be read is 0.
  static std::int64_t getTime(std::string_view key);
  static void setTime(std::string_view key, std::int64_t milliseconds);
};
