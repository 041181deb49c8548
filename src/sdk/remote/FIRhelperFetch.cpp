// Remote configuration is fetched once a run. Until it is there, and after a failure, the copies of earlier runs count.
#include "engine/Numbers.h"
#include "engine/Owned.h"
#include "platform/RemoteConfig.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/app/SdkUtil.h"
#include "sdk/remote/RemoteKey.h"

using engine::RemoteConfig;

engine::PerRun<engine::Signal<>> FIRhelper::CBGetconfig;

namespace {

// Empty until a fetch of this run has succeeded. isFetchConfig and all the getters go by this
// alone.
engine::PerRun<std::optional<RemoteConfig::Values>> fetched;

}

void FIRhelper::fetchDataConfig() {
  tStartFetch = SdkUtil::CurrentTimeMilis();
  logTime4Firebase("init", tStartFetch - t4tLoadrm);
  RemoteConfig::current().fetch(
      engine::owned(this, [this](std::optional<RemoteConfig::Values> values) { fetchRemote(std::move(values)); }));
}

// A failed fetch ends here: nothing is parsed and CBGetconfig isn't raised, so its listeners can't
// count on being called in every run.
void FIRhelper::fetchRemote(std::optional<RemoteConfig::Values> values) {
  SdkUtil::logd("fir fetchRemote");
  if (!values) return SdkUtil::logd("fir FetchAsync was unsuccessful LastFetchStatus:Failure");
  SdkUtil::logd("fir fetchRemote1");
  *fetched = std::move(values);
  SdkUtil::logd("fir Remote data loaded and ready for use");
  const std::int64_t now = SdkUtil::CurrentTimeMilis();
  logTime4Firebase("init_fetch", now - t4tLoadrm);
  logTime4Firebase("rm_fetch", now - tStartFetch);
  // The values must be in fetched by now, because the parsers get them through FirConfigGet. The
  // signal follows the parsing, so its listeners find the SDK's own settings already applied.
  parserConfig();
  CBGetconfig();  // the game's own keys follow from here
  SdkUtil::logd("fir fetchRemote 2=Success");
}

void FIRhelper::parserConfig() {
  SdkUtil::logd("fir parserConfig0");
  parserAdPolicy();
  RemoteKey::ApplyAll({{"cf_game_promo_android", parserPromo},
                       {"cf_game_update_android", parserUpdateGame},
                       {"cf_more_game_android", parserMoregame}});
  parserCfGame();
  SdkUtil::logd("fir parserConfig1");
}

bool FIRhelper::isFetchConfig() {
  return fetched->has_value();
}

// A key with an empty value counts as missing and gives vdef, just as every key does before the
// fetch.
std::string FIRhelper::FirConfigGet(std::string_view key, std::string_view vdef) {
  if (!isFetchConfig()) return std::string(vdef);
  const RemoteConfig::Values& values = **fetched;
  const auto found = values.find(key);
  return found == values.end() || found->second.empty() ? std::string(vdef) : found->second;
}

// A missing key yields an empty text, so missing and unreadable numbers both end in vdef.
std::int64_t FIRhelper::FirConfigGet(std::string_view key, std::int64_t vdef) {
  return engine::readWhole<std::int64_t>(FirConfigGet(key, "")).value_or(vdef);
}

double FIRhelper::FirConfigGet(std::string_view key, double vdef) {
  // Fraction reports an unreadable text by throwing, which is turned into vdef here. Exceptions of
  // other kinds go on to the caller.
  try {
    return RemoteKey::Fraction(FirConfigGet(key, ""));
  } catch (const std::invalid_argument&) {
    return vdef;
  }
}
