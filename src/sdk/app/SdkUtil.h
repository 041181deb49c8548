#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/Dates.h"
#include "engine/Vector.h"

// Clocks, screen shapes, number formats and the log of the app's own services.
class SdkUtil {
 public:
  // Unix milliseconds, UTC.
  static std::int64_t CurrentTimeMilis();
  // Several stored times count in seconds.
  static std::int64_t CurrentTimeSeconds() { return CurrentTimeMilis() / engine::Millis::Second; }
  static constexpr int SecondsADay = engine::Millis::Day / engine::Millis::Second;
  static std::int64_t toTimestamp(engine::DateTime time);
  // Of a Unix time in seconds or, if it is too large for that, in milliseconds.
  static engine::DateTime timeStamp2DateTime(std::int64_t v);
  // The day of the year plus 365 for each year, as stored day numbers count.
  static int dayNumber(std::int64_t time);
  // From `to` up to `from`, in such days.
  static int SubDay(std::int64_t from, std::int64_t to);
  static int SubDay(engine::DateTime from, engine::DateTime to);
  static engine::TimeSpan MillisecondToTimeSpan(std::int64_t ms);
  static std::string int2TimeString(int seconds);  // 1:02:05

  // Whether the screen has the shape of a tablet, or of an unfolded phone.
  static bool isiPad();
  static bool isFold();
  static float ScreenDpi();
  // In pixels, for a height in density-independent ones.
  static float GetSizeBanner(int dp);
  static float getHeightBanner();
  // Draws with so many percent of the screen's own pixels, along each side.
  static void setScreenResolution(int percent);
  static engine::Vec2 ScreenOriginSize();  // in pixels, whatever is drawn with
  static bool isDevicesStrong();
  static int getAndroidBuildVersion();  // its API level; 0 on another system

  static std::string converMoney(std::int64_t n);  // 1.234.567
  static std::string formatNumber(int n) { return converMoney(n); }
  static std::string converMoneyK(int n);                   // 1.234 for 1234567
  static std::string convertMoneyToString(std::int64_t n);  // 9999, 10K, 1M, 2B
  static std::string getMoney(int n);                       // 1,234,567; nothing below 1
  static std::string genPlayerName();

  // 0 logs everything, 1 warnings and errors, 2 errors, 3 nothing.
  static int levelLog;
  static bool isLog() { return true; }  // whether the many lines about ads are put together at all
  static void logd(std::string_view text);
  static void logW(std::string_view text);
  static void logE(std::string_view text);
  // As much of an id as a log may show: ids open accounts.
  static std::string shortId(std::string_view id);
};
