#pragma once

#include <set>

#include "sdk/ads/AdEvents.h"
#include "sdk/ads/AdsBase.h"

// What all networks do that are reached through a plugin: they walk a placement's waterfall until an ad is loaded, show
// it, and turn the plugin's reports into the caller's states. A plugin may report late, twice or never.
class AdsOverPlugin : public AdsBase {
  DESCRIBED(AdsOverPlugin)

  void AdsAwake() override { isEnable = true; }

  // A full-screen placement that is loaded, loading or showing gives no answer.
  void load(AdKind kind, const std::string& placement, AdCallBack cb = {}) override;
  int getLoaded(AdKind kind, const std::string& placement) override;
  void clearCurr(AdKind kind, const std::string& placement) override;
  bool show(AdKind kind, const std::string& placement, const AdShow& how, AdCallBack cb) override;

  void onStarted() override;
  void onDestroyed() override;

 protected:
  virtual AdEvents& events() const = 0;
  virtual bool offers(AdKind kind) const = 0;
  // False for an id that can't be asked for.
  virtual bool requestLoad(AdKind kind, const AdPlacementBase& adpl, const std::string& adsId) = 0;
  virtual bool requestShow(AdKind kind, const AdPlacementFull& adpl, const AdShow& how) = 0;
  virtual void requestClear(AdKind kind, const AdPlacementBase& adpl) = 0;
  virtual float delayOfLaterIds() const { return 0; }  // seconds

  // The network's own share of a report. It comes before the caller hears of it.
  virtual void onReport(AdKind, AdHappening, AdPlacementBase&, const AdReport&) {}
  virtual void onWaterfallFailed(AdKind, AdPlacementBase&) {}
  virtual void onPaid(AdKind kind, AdPlacementBase& adpl, const AdReport& report);

  void startWaterfall(AdKind kind, AdPlacementBase& adpl);
  void tryLoad(AdKind kind, AdPlacementBase& adpl) override;
  void hear(AdKind kind, AdHappening happening, const AdReport& report);

  // The kinds whose ids remote configuration has renewed: their next failure starts the waterfall again.
  std::set<AdKind> renewed;

 private:
  void onLoaded(AdKind kind, AdPlacementBase& adpl, const AdReport& report);
  void onLoadFailed(AdKind kind, AdPlacementBase& adpl, const std::string& adsId);
  bool beginShow(AdKind kind, AdPlacementFull& adpl, const AdShow& how);
  void watchStart(AdKind kind, AdPlacementFull& adpl);
  void hearOfShow(AdKind kind, AdHappening happening, AdPlacementFull& adpl, const AdReport& report);
  void endShow(AdKind kind, AdPlacementFull& adpl, bool wasShown, const AdReport& report);
  // Runs it later, unless another try or show has begun by then.
  std::function<void()> forThisTry(AdPlacementBase& adpl, std::function<void()> step);
};
