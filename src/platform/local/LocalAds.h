#pragma once
#include <deque>
#include <map>
#include <set>

#include "engine/Handle.h"
#include "platform/Ads.h"

namespace engine {

class AdPanel;
class PluginThread;

// The ad plugins without an advertiser: every ad loads at once and is a plain panel. Like the real ones they report
// from a thread of their own. They always report an end and never a payment, unless a test says otherwise.
class LocalAds : public Ads, public Handled {
 public:
  LocalAds();
  ~LocalAds() override;

  enum class Viewer { Player, Patient, Hasty };
  Viewer viewer = Viewer::Player;  // or else one who needs no panel: he waits for the reward, or closes it at once
  bool hasRewarded = true;         // without, a rewarded ad refuses to be shown

  enum class Conduct { Works, Fails, Silent, AnswersTwice };
  Conduct loads = Conduct::Works, shows = Conduct::Works;
  std::set<std::string> failingIds;
  std::function<void(std::string_view method, const Values& arguments)> onCall;

  bool hasClass(std::string_view className) const override;
  bool call(const std::shared_ptr<const Plugin>& plugin, std::string_view method, const Values& arguments) override;
  void loadNative(const std::string& adsId, NativeListener listener) override;
  // Makes the plugin that was last asked for a load or a show call back.
  void inject(std::string callback, Values arguments);

 private:
  struct Ad {
    std::shared_ptr<const Plugin> plugin;
    AdKind kind;
    std::string placement, id;
  };

  void load(const Ad& ad);
  bool showFullScreen(const Ad& ad);
  void openNext();
  void showView(const Ad& ad, bool atTop);
  void hideView(const Plugin* plugin, AdKind kind);
  void tell(const Ad& ad, std::string_view happening, Conduct conduct);
  void post(std::shared_ptr<const Plugin> plugin, std::string callback, Values arguments);
  void onOwnThread(std::function<void()> report);

  std::map<std::pair<AdKind, std::string>, std::string> loadedIds_;  // by kind and placement
  std::map<std::pair<const Plugin*, AdKind>, Ref<AdPanel>> views_;
  std::deque<Ad> fullScreen_;  // the first is on the screen, the others wait for its end
  std::shared_ptr<const Plugin> lastAsked_;
  std::unique_ptr<PluginThread> thread_;
};

}
