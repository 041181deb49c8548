#include "platform/local/LocalAds.h"

#include "engine/MainThreadQueue.h"
#include "engine/Template.h"
#include "platform/local/AdPanel.h"

namespace engine {

bool LocalAds::show(Kind kind, std::function<void(Event)> report) {
  if (!(kind == Kind::Rewarded ? hasRewarded : hasShort)) return false;
  if (viewer == Viewer::Player) {
    const auto panel = instantiate<AdPanel>(Template::load("UI/Ad"));
    panel->begin(kind, std::move(report));
    return true;
  }
  const bool rewarded = kind == Kind::Rewarded && viewer == Viewer::Patient;
  MainThreadQueue::shared().post([rewarded, report = std::move(report)] {
    report(Event::Shown);
    if (rewarded) report(Event::Rewarded);
    report(Event::Closed);
  });
  return true;
}

}
