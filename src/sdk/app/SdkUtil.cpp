/*
 * Turns the facts of the device, times and plain numbers into the values and texts that the app's
 * services use. Stored times pass through timeStamp2DateTime, which tells seconds from
 * milliseconds by size, so dayNumber and the SubDay built on it take either. The formats with
 * separators share one helper, which also handles negative numbers. The state kept here is
 * levelLog, by which the three log methods decide whether a line is written.
 */
#include "sdk/app/SdkUtil.h"

#include "engine/drawing/Display.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/Text.h"
#include "platform/Device.h"
#include "sdk/app/GameHelperAndroid.h"
#include "sdk/app/PrefsBase.h"

using namespace engine;
using namespace std::chrono;

namespace {

// In density-independent pixels, like the dp that it replaces on a tablet.
constexpr int TabletBannerHeight = 90;
constexpr float DpiIfUnknown = 264;
constexpr int StrongMemory = 3999;  // in MB

std::string grouped(std::int64_t n, char separator) {
  std::string digits = std::to_string(n);
  const int first = digits.front() == '-' ? 1 : 0;
  // Works from the right, so an insertion doesn't move the places still to come. The sign is
  // skipped: -123456 becomes -123.456 and not -.123.456.
  for (int place = static_cast<int>(digits.size()) - 3; place > first; place -= 3) digits.insert(place, 1, separator);
  return digits;
}

std::string line(std::string_view text) {
  return "mysdk: " + std::string(text);
}

}

int SdkUtil::levelLog = 0;

std::int64_t SdkUtil::CurrentTimeMilis() {
  return Device::current().now();
}
std::int64_t SdkUtil::toTimestamp(DateTime time) {
  return duration_cast<milliseconds>(time.time_since_epoch()).count();
}

DateTime SdkUtil::timeStamp2DateTime(std::int64_t v) {
  // As seconds this lies tens of thousands of years ahead, as milliseconds in 2001. So
  // 1'700'000'000 and 1'700'000'000'000 are the same moment, but a time in milliseconds from
  // before that is read as seconds.
  constexpr std::int64_t LargestInSeconds = 1'000'000'000'000;
  return DateTime(v <= LargestInSeconds ? TimeSpan(seconds(v)) : TimeSpan(milliseconds(v)));
}

int SdkUtil::dayNumber(std::int64_t time) {
  const auto day = floor<days>(timeStamp2DateTime(time));
  const year_month_day date(day);
  const auto dayOfYear = day - local_days(date.year() / January / 1) + days(1);
  // 1 February 2023 is 32 + 365 * 2023 = 738427. Leap days aren't added up, so 31 December of a
  // leap year and the next 1 January share a number.
  return static_cast<int>(dayOfYear.count()) + 365 * static_cast<int>(date.year());
}

int SdkUtil::SubDay(std::int64_t from, std::int64_t to) {
  return dayNumber(from) - dayNumber(to);
}
int SdkUtil::SubDay(DateTime from, DateTime to) {
  // Counts full spans of 24 hours, unlike the other SubDay: from 23:00 to 01:00 the next day is 0
  // here and one day there.
  return static_cast<int>(duration_cast<days>(from - to).count());
}

TimeSpan SdkUtil::MillisecondToTimeSpan(std::int64_t ms) {
  return milliseconds(ms);
}
std::string SdkUtil::int2TimeString(int seconds) {
  return format("{0}:{1:d2}:{2:d2}", seconds / 3600, seconds % 3600 / 60, seconds % 60);
}

bool SdkUtil::isiPad() {
  return Device::current().isTablet();
}
bool SdkUtil::isFold() {
  return Device::current().isSquarerThan(1.45f);
}

float SdkUtil::ScreenDpi() {
  const float dpi = Device::current().facts.dotsPerInch;
  const float usable = dpi <= 0 ? DpiIfUnknown : dpi <= 1 ? dpi * 1.5f : dpi;
  Log::information(line(format("Android dpi={0}", dpi)));
  Log::information(line(format("screen dpi={0}", usable)));
  return usable;
}

float SdkUtil::GetSizeBanner(int dp) {
  // A height of 50 at 320 dots per inch is 100 pixels; on a tablet dp is ignored and the result is
  // 180.
  return static_cast<float>(isiPad() ? TabletBannerHeight : dp) * Device::current().facts.dotsPerInch / 160;
}
float SdkUtil::getHeightBanner() {
  return ScreenDpi() * (isiPad() ? 100 : 60) / 160;
}

void SdkUtil::setScreenResolution(int percent) {
  Display::setScale(static_cast<float>(percent) / 100);
}
Vec2 SdkUtil::ScreenOriginSize() {
  return Display::size();
}

int SdkUtil::getAndroidBuildVersion() {
  return GameHelperAndroid::systemNumber("SDK_INT").value_or(0);
}

bool SdkUtil::isDevicesStrong() {
  return Device::current().facts.memory > StrongMemory;
}

std::string SdkUtil::converMoney(std::int64_t n) {
  return grouped(n, '.');
}
std::string SdkUtil::converMoneyK(int n) {
  // The rest is cut off, not rounded: 1999 gives 1.
  return grouped(n < 1000 ? n : n / 1000, '.');
}

// Cuts and doesn't round, so 1'999'999 is 1M. Thousands are shortened only from 10'000 on, and
// negative numbers are written in full.
std::string SdkUtil::convertMoneyToString(std::int64_t n) {
  if (n >= 1'000'000'000) return std::to_string(n / 1'000'000'000) + "B";
  if (n >= 1'000'000) return std::to_string(n / 1'000'000) + "M";
  if (n >= 10'000) return std::to_string(n / 1'000) + "K";
  return std::to_string(n);
}

std::string SdkUtil::getMoney(int n) {
  return n < 1 ? "" : grouped(n, ',');
}

// A made-up name isn't stored here, so the caller has to keep it or the next call gives another.
// At second 1'700'000'042 it may be Player_ab42, as the digits aren't padded.
std::string SdkUtil::genPlayerName() {
  if (auto name = PrefsBase::getString("mem_name_player", ""); !name.empty()) return name;
  const auto letter = [] { return static_cast<char>(Random::shared().within('a', 'z')); };
  std::string name = "Player_";
  name += letter();
  name += letter();
  return name + std::to_string(CurrentTimeSeconds() % 10'000);
}

void SdkUtil::logd(std::string_view text) {
  if (levelLog <= 0) Log::information(line(text));
}
void SdkUtil::logW(std::string_view text) {
  if (levelLog <= 1) Log::warning(line(text));
}
void SdkUtil::logE(std::string_view text) {
  if (levelLog <= 2) Log::error(line(text));
}

std::string SdkUtil::shortId(std::string_view id) {
  // The dots show that something was cut: "abcdefgh" becomes "abcd...", while up to four
  // characters stay whole.
  return id.size() <= 4 ? std::string(id) : std::string(beginningOf(id, 4)) + "...";
}
