/*
 * Plays the ad plugins on this device. call() splits a method name into a verb and a kind, then
 * loads, shows or hides; what happens goes back to the plugin's listener as named callbacks, from
 * a thread of their own. `loads` and `shows` decide whether that succeeds, fails, stays silent or
 * is told twice. Full-screen ads queue up and open one after another, or are played through
 * without a panel if the viewer isn't a player. Other kinds have one view for each plugin and
 * kind.
 */
#include "platform/local/LocalAds.h"

#include "engine/Engine.h"
#include "engine/Template.h"
#include "platform/local/AdPanel.h"
#include "platform/local/PluginThread.h"

namespace engine {
namespace {

constexpr char Network[] = "local", Error[] = "no fill";

// The other plugins know neither placements nor codes, and have one callback for each kind and happening.
bool hasPlacements(std::string_view className) {
  return className.ends_with(".AdsAdmobMy");
}

std::string callbackWithoutCode(AdKind kind, std::string_view happening) {
  if (happening == "ShowFail") happening = "FailedToShow";
  if (happening == "Rewarded") happening = "Reward";
  // Only a banner's "Impresstion" is respelled; for other kinds it goes out as it stands, so the
  // callers of tell() must keep that spelling.
  if (happening == "Impresstion" && kind == AdKind::Banner) happening = "Impression";
  if (happening == "Showed" && kind == AdKind::Banner) happening = "Open";
  return "on" + std::string(nameOf(kind)) + std::string(happening);
}

template <class T>
T argument(const Ads::Values& arguments, std::size_t index) {
  // A missing argument, or one of another type, counts as the empty value: without a second
  // argument a view is placed at the top, as for 0.
  const T* const value = index < arguments.size() ? std::get_if<T>(&arguments[index]) : nullptr;
  return value ? *value : T{};
}

// In units of the interface.
Vec2 sizeOf(AdKind kind) {
  if (kind == AdKind::BannerRect || kind == AdKind::RectNt) return {480, 400};
  if (collapses(kind)) return {560, 320};
  return {560, 84};
}

}

LocalAds::LocalAds() = default;
LocalAds::~LocalAds() = default;

bool LocalAds::hasClass(std::string_view className) const {
  return hasPlacements(className) || className.ends_with(".AdsMyTarget") || className.ends_with(".AdsMyYandex");
}

// The methods that matter are a verb and a kind, such as "loadFull". The settings mean nothing to a plain panel.
bool LocalAds::call(const std::shared_ptr<const Plugin>& plugin, std::string_view method, const Values& arguments) {
  if (onCall) onCall(method, arguments);
  // "destroy" has seven letters, the other verbs four: "loadFull" gives "load" and "Full". A
  // shorter name leaves an empty kind.
  const std::string_view verb = method.substr(0, method.starts_with("destroy") ? 7 : 4);
  const auto kind = fromName<AdKind>(method.substr(verb.size()));
  if (!kind) return false;
  if (verb == "hide" || verb == "destroy") return hideView(plugin.get(), *kind), false;

  lastAsked_ = plugin;
  const bool isPlaced = hasPlacements(plugin->className);
  Ad ad{plugin, *kind, isPlaced ? argument<std::string>(arguments, 0) : ""};
  // Without placements, showing a banner also loads it, so the show brings the id itself and is
  // answered with "Loaded" or "LoadFail" first.
  const bool loadsAndShows = !isPlaced && *kind == AdKind::Banner;
  // Remembers the id of the last load for this kind and placement, because a later show doesn't
  // bring it. It is empty if nothing was loaded.
  std::string& id = loadedIds_[{*kind, ad.placement}];
  if (verb == "load" || loadsAndShows) id = argument<std::string>(arguments, isPlaced ? 1 : 0);
  ad.id = id;
  if (verb == "load" || loadsAndShows) load(ad);
  // A banner whose load has just failed gets no view.
  if (verb != "show" || (loadsAndShows && (loads == Conduct::Fails || failingIds.contains(id)))) return false;

  if (coversScreen(*kind)) return showFullScreen(ad);
  showView(ad, argument<int>(arguments, 1) == 0);
  return true;
}

void LocalAds::load(const Ad& ad) {
  tell(ad, loads == Conduct::Fails || failingIds.contains(ad.id) ? "LoadFail" : "Loaded", loads);
}

// It brings no texts, so its view says in the player's language that this is no advertisement.
void LocalAds::loadNative(const std::string& adsId, NativeListener listener) {
  if (onCall) onCall("loadNative", {adsId});
  const bool fails = loads == Conduct::Fails || failingIds.contains(adsId);
  const auto answer = [listener, fails] { listener.answered(fails ? std::nullopt : std::optional(NativeAd{Network})); };
  // Together with the next line this answers twice; Silent passes neither.
  if (loads == Conduct::AnswersTwice) onOwnThread(answer);
  if (loads != Conduct::Silent) onOwnThread(answer);
}

bool LocalAds::showFullScreen(const Ad& ad) {
  // Only this case is refused by the return value. A show that fails still returns true, and the
  // failure comes as "ShowFail".
  if (ad.kind == AdKind::Gift && !hasRewarded) return false;
  if (shows == Conduct::Fails || shows == Conduct::Silent) {
    tell(ad, "ShowFail", shows);
  } else if (viewer == Viewer::Player) {
    fullScreen_.push_back(ad);
    // If another ad is already open, this one waits until openNext() reaches it.
    if (fullScreen_.size() == 1) openNext();
  } else {
    tell(ad, "Showed", shows);
    if (viewer == Viewer::Patient && isRewarded(ad.kind)) tell(ad, "Rewarded", shows);
    tell(ad, "Dismissed", shows);
    if (ad.kind == AdKind::Gift) load(ad);  // such a viewer takes no time, and would outrun the game's own reloads
  }
  return true;
}

// As on a phone, the app is paused from just after the call that shows an ad until the last ad has gone.
void LocalAds::openNext() {
  if (fullScreen_.empty()) return Engine::setCovered(false);
  const Ad ad = fullScreen_.front();
  const auto panel = instantiate<AdPanel>(Template::load("UI/Ads/FullScreen"));
  panel->rewarded.add(this, [this, ad] { tell(ad, "Rewarded", shows); });
  panel->closed.add(this, [this, ad, panel] {
    // A late close of a panel that is gone must not take the next ad off the queue.
    if (!panel) return;
    panel->object().destroy();
    tell(ad, "Dismissed", shows);
    // Taken off before openNext(), which opens whatever is in front and uncovers the app once the
    // queue is empty.
    fullScreen_.pop_front();
    openNext();
  });
  panel->begin(ad.kind);
  // On the real clock, since the app may still be covered by the ad before when a second one
  // opens.
  Delay::call(*panel, 0, [] { Engine::setCovered(true); }, Clock::Real);
  tell(ad, "Showed", shows);
  tell(ad, "Impresstion", shows);
}

void LocalAds::showView(const Ad& ad, bool atTop) {
  // A view of the same plugin and kind gives way without a "Dismissed".
  hideView(ad.plugin.get(), ad.kind);
  const auto look = Template::load(collapses(ad.kind) ? "UI/Ads/Collapsible" : "UI/Ads/View");
  const auto panel = views_[{ad.plugin.get(), ad.kind}] = instantiate<AdPanel>(look);
  panel->closed.add(this, [this, ad, panel, atTop] {
    // The shrunken panel stays in views_ under BannerCl, so hiding that kind still finds it.
    if (ad.kind == AdKind::BannerCl) {  // it collapses to the size of a banner
      panel->begin(AdKind::Banner);
      panel->place(sizeOf(AdKind::Banner), atTop);
    } else {
      panel->object().destroy();
    }
    tell(ad, "Dismissed", shows);
  });
  panel->begin(ad.kind);
  panel->place(sizeOf(ad.kind), atTop);
  tell(ad, "Showed", shows);
  tell(ad, "Impresstion", shows);
}

void LocalAds::hideView(const Plugin* plugin, AdKind kind) {
  // A view that was closed by its button leaves its entry behind, so the panel may be gone
  // although the entry is there.
  if (const auto view = views_.extract({plugin, kind}); view && view.mapped()) view.mapped()->object().destroy();
}

void LocalAds::tell(const Ad& ad, std::string_view happening, Conduct conduct) {
  if (conduct == Conduct::Silent) return;
  const bool isPlaced = hasPlacements(ad.plugin->className);
  Values arguments;
  if (isPlaced) arguments = {static_cast<int>(ad.kind), ad.placement, ad.id};
  // With placements, "Loaded" carries kind, placement, id and network, "LoadFail" has the error in
  // place of the network, and "ShowFail" has both. Without them only a failure carries anything,
  // its error.
  if (isPlaced && happening != "LoadFail") arguments.emplace_back(std::string(Network));
  if (happening.ends_with("Fail")) arguments.emplace_back(std::string(Error));
  const std::string callback = isPlaced ? "on" + std::string(happening) : callbackWithoutCode(ad.kind, happening);
  if (conduct == Conduct::AnswersTwice) post(ad.plugin, callback, arguments);
  post(ad.plugin, callback, arguments);
}

void LocalAds::inject(std::string callback, Values arguments) {
  // Goes to the plugin that last loaded or showed something through call(); before that there is
  // no one to tell, and nothing happens.
  if (lastAsked_) post(lastAsked_, std::move(callback), std::move(arguments));
}

void LocalAds::post(std::shared_ptr<const Plugin> plugin, std::string callback, Values arguments) {
  // The closure shares the plugin, which therefore lives until its listener has been called.
  onOwnThread([plugin = std::move(plugin), callback = std::move(callback), arguments = std::move(arguments)] {
    plugin->listener(callback, arguments);
  });
}

void LocalAds::onOwnThread(std::function<void()> report) {
  if (!thread_) thread_ = std::make_unique<PluginThread>();
  thread_->post(std::move(report));
  // In step, the report has run before this returns, so callbacks come in a fixed order with the
  // calls that caused them.
  if (isInStep()) thread_->waitUntilIdle();
}

}
