/*
 * Runs the game without a window and plays it through touches and keys. The constructor starts the
 * engine, and from then on time moves only when frame is called, directly or through the methods
 * that wait, press or drag. A name is first turned into objects, then into a pixel where the hit
 * test confirms that a finger reaches them, and only then is a touch sent. The methods that look
 * read the same canvases and names but run no frames. A restart ends and starts the engine on the
 * same data folder, with the clock carried on.
 */
#include "driver/Driver.h"

#include "driver/HastyDisk.h"
#include "engine/drawing/Display.h"
#include "engine/Engine.h"
#include "engine/Files.h"
#include "engine/interface/Button.h"
#include "engine/interface/Hands.h"
#include "engine/interface/Label.h"
#include "engine/interface/Scroll.h"
#include "engine/Preferences.h"
#include "engine/Scenes.h"
#include "engine/Template.h"
#include "engine/Time.h"
#include "engine/World.h"
#include "platform/Ads.h"
#include "platform/Device.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/ads/AdsProcessCB.h"
#include "sdk/app/PrefsBase.h"

using namespace engine;

namespace {
// Presses and drags use finger 10, and held controls take 11 and up, so a press can happen while
// others are held.
constexpr int FirstFinger = 10;

// What can be seen on all canvases, from back to front.
std::vector<Canvas::Part> seenParts() {
  std::vector<Canvas::Part> seen;
  for (const Canvas* canvas : Canvas::all()) {
    for (const Canvas::Part& part : canvas->parts()) {
      const Frame* const frame = Frame::of(part.part->object());
      if (!frame || part.tint.a <= 0.01f || (part.graphic && part.graphic->alpha() <= 0.01f)) continue;
      const Rect area = frame->worldRect();
      if (part.clipped && !part.clip.touches(area)) continue;
      // Only overlay canvases are measured against the display. Parts of other canvases stay in
      // the list wherever they lie.
      if (canvas->overlay() && !Rect{{}, Display::size()}.touches(area)) continue;
      seen.push_back(part);
    }
  }
  return seen;
}

bool hasName(const Object& object, std::string_view name) {
  if (!name.ends_with(object.name)) return false;  // spares putting most paths together
  const std::string path = "/" + object.path();
  // A double slash stands for any levels between. "Shop//Buy" is split into "/Shop/", which must
  // occur in the path, and "/Buy", which must end it, so "/Home/Shop/List/Buy" matches.
  const std::size_t gap = name.find("//");
  if (gap == name.npos) return path.ends_with("/" + std::string(name));
  return path.ends_with(name.substr(gap + 1)) && engine::contains(path, "/" + std::string(name.substr(0, gap + 1)));
}

// The control that a text is written on, or the text itself.
Object& holderOf(Object& object) {
  for (Object* above = &object; above; above = above->parent()) {
    const Ref<Control> control = above->get<Control>();
    // A scroll area is passed over, or a plain text in a list would be taken for the whole list.
    if (control && !dynamic_cast<Scroll*>(control.get())) return *above;
  }
  return object;
}

// Every object that a name can mean, the uppermost first.
std::vector<Object*> named(std::string_view name) {
  std::vector<Object*> found;
  const auto add = [&found](Object& object) {
    if (std::ranges::find(found, &object) == found.end()) found.push_back(&object);
  };
  for (Object* object : World::roots()) {
    const auto visit = [&](const auto& self, Object& at) -> void {
      // An inactive object hides its whole branch, so the walk needn't go below it.
      if (!at.activeInTree()) return;
      if (hasName(at, name)) add(at);
      for (Object* child : at.children()) self(self, *child);
    };
    visit(visit, *object);
  }
  // The walk goes from back to front, parents before children. Reversed, it gives the object on
  // top first.
  std::ranges::reverse(found);
  // Written text counts only when no object has the name, and then the whole text must be equal,
  // not just a part of it.
  if (!found.empty()) return found;
  const std::vector<Canvas::Part> parts = seenParts();
  for (auto part = parts.rbegin(); part != parts.rend(); ++part) {
    const Label* const label = dynamic_cast<Label*>(part->part);
    if (label && label->plainText() == name) add(holderOf(label->object()));
  }
  return found;
}

// A player would scroll until he sees it.
void reveal(const Frame& frame) {
  for (Object* above = frame.object().parent(); above; above = above->parent()) {
    const Ref<Scroll> scroll = above->get<Scroll>();
    if (!scroll || !scroll->enabled()) continue;
    const Frame& view = *Frame::of(*above);
    const Rect window = view.worldRect(), part = frame.worldRect();
    // World units per unit of the view, as offsets are counted in the latter. With a window from 0
    // to 100 over a view 200 wide, unit is 0.5, and a part from 70 to 110 needs an offset of (90 -
    // 50) / 0.5 = 80. The vertical difference is turned round, because that offset grows
    // downwards.
    const float unit = view.size().x > 0 ? window.size().x / view.size().x : 1;
    Vec2 way;
    if (part.min.x < window.min.x || part.max.x > window.max.x) way.x = (part.center() - window.center()).x / unit;
    if (part.min.y < window.min.y || part.max.y > window.max.y) way.y = (window.center() - part.center()).y / unit;
    if (way != Vec2{}) scroll->setOffset(scroll->offset() + way);
  }
}
}

Driver::Driver(const Options& options) : options_(options), clock_(options.clock) {
  if (options_.data.empty()) {
    // Without a folder of its own a run gets a temporary one, which belongs to the driver and so
    // outlasts restarts.
    options_.data = ownFolder_.emplace().path();
    Files::setDisk(std::make_shared<HastyDisk>());
  }
  start();
}

Driver::~Driver() {
  end();
}

void Driver::start() {
  Files::setFolder(options_.data);  // before the device looks for its id in the real player's folder
  Device::current().setClock(clock_);
  Engine::start({.data = options_.data,
                 .window = false,
                 .sound = options_.sound,
                 .width = options_.width,
                 .height = options_.height,
                 .seed = options_.seed++});
  // The exchange empties the list, so these are written at the first start only. A restart then
  // finds what the game itself has stored since. The seed, by contrast, goes up by one with each
  // start.
  for (const auto& [key, value] : std::exchange(options_.preferences, {})) {
    const int* const number = std::get_if<int>(&value);
    number ? Preferences::shared().writeInt(key, *number) : Preferences::shared().writeText(key, std::get<1>(value));
  }
  Ads::keepInStep(true);
  if (options_.scene < 0) return;
  // Of the first scene's services, the game can't do without the ad manager: many of its offers are paid with an ad.
  if (options_.scene > 0) instantiate(Template::load("Managers/Ads"))->outliveScene();
  const auto load = Scenes::load(options_.scene);
  runUntil([&load] { return load->done(); }, 10);
  // The game loads its first rewarded ad eight seconds after the start. A run that skips or shortens the splash would
  // be at an offer sooner, so it gets that ad at once.
  if (options_.scene == 0 && PrefsBase::getInt("time_splash_scr", 0) != 1) return;
  AdsProcessCB::Enqueue([] { AdsHelper::Instance()->loadGift4ThisTurn(PLGiftDefault, 1); });
}

void Driver::end() {
  // Taken before the engine ends, while its running time can still be added. The next start goes
  // on from this moment.
  clock_ = now();
  held_.clear();
  Engine::end();
}

void Driver::restart() {
  end();
  start();
}

void Driver::killAndRestart(const std::function<void()>& meanwhile) {
  namespace fs = std::filesystem;
  const TemporaryFolder atTheKill;
  Engine::save();  // as the frame did in which the last thing happened
  Files::close();
  fs::copy(options_.data, atTheKill.path(), fs::copy_options::recursive);
  // An orderly end may still write to the folder. The copy was made before it, so whatever it adds
  // is deleted below and the next start sees the files as they were at the kill. The deed in
  // between runs while the engine is down and the old files are back.
  end();
  fs::remove_all(options_.data);
  fs::copy(atTheKill.path(), options_.data, fs::copy_options::recursive);
  if (meanwhile) meanwhile();
  start();
}

std::int64_t Driver::now() const {
  // Milliseconds: a clock of 5000 after 2.5 seconds of running gives 7500.
  return clock_ + static_cast<std::int64_t>(Time::real() * 1000);
}

void Driver::frame() {
  Device::current().setClock(now());
  Engine::frame();
}

void Driver::run(float seconds) {
  // The millisecond taken off keeps a sum of frame times that ends a hair too low from costing one
  // more frame.
  for (const double end = Time::real() + seconds - 0.001; Time::real() < end;) frame();
}

bool Driver::runUntil(const std::function<bool()>& condition, float seconds) {
  // The condition is asked before the deadline, so it may hold without any frame, and one that
  // comes true in the last frame still counts.
  for (const double end = Time::real() + seconds; !condition();) {
    if (Time::real() >= end) return false;
    frame();
  }
  return true;
}

// Hands

namespace {
// Why a finger that comes down on an object doesn't reach it.
std::string obstacle(const Object& object, const Hands::Reach& there) {
  if (!there.covering) return "lies outside the screen";
  if (there.covering->standsUnder(object) && !there.target) return "can't be pressed";
  return "lies under " + there.covering->path();
}
}

Driver::Target Driver::reach(std::string_view name, bool anywhere) const {
  const std::string wanted = "\"" + std::string(name) + "\" ";
  std::string reason = "there is no " + wanted + "to be seen";
  // Candidates are tried from the top down, and the first point that works wins. If none does, the
  // error gives the reason that was found last.
  for (Object* object : named(name)) {
    const Frame* const frame = Frame::of(*object);
    if (!frame) continue;
    if (const Ref<Button> button = object->get<Button>(); button && !button->usable()) {
      reason = wanted + "isn't usable";
      continue;
    }
    reveal(*frame);
    const Rect area = frame->rect();
    // The middle first, then halfway towards each side, as something may cover only part of the
    // control.
    for (const Vec2 share : {Vec2{0.5f, 0.5f}, {0.25f, 0.5f}, {0.75f, 0.5f}, {0.5f, 0.25f}, {0.5f, 0.75f}}) {
      const Vec2 pixel = frame->toScreen(area.min + area.size() * share);
      const Hands::Reach there = Hands::at(pixel);
      // The touch may land on the object itself or on a control that contains it, such as the
      // button around a label.
      if (there.target && (there.target == object || object->standsUnder(*there.target))) return {there.target, pixel};
      // A drag may begin on any part of the object, even one that takes no press, so the target
      // can be null here.
      if (anywhere && there.covering && there.covering->standsUnder(*object)) return {there.target, pixel};
      reason = wanted + obstacle(*object, there);
    }
  }
  throw CantDo(reason);
}

void Driver::press(std::string_view name) {
  Target target = reach(name);
  // Two quick presses near each other would count as a double tap. Frames run until that has
  // passed, and the target is sought again because it may have moved or gone meanwhile.
  while (Hands::isDoubleTap(target.pixel)) {  // a player sees what he presses next
    frame();
    target = reach(name);
  }
  Touches::press(FirstFinger, target.pixel);
  frame();
  frame();
  Touches::release(FirstFinger);
  frame();
}

bool Driver::tryPress(std::string_view name, float thenWait) {
  try {
    // Only the failure to reach the control becomes false. Other exceptions pass through.
    press(name);
  } catch (const CantDo&) {
    return false;
  }
  if (thenWait > 0) run(thenWait);
  return true;
}

void Driver::hold(std::string_view name) {
  if (held_.contains(name)) return;
  // Reaching comes before anything is noted down, so a failure leaves no finger marked as held.
  const Target target = reach(name);
  // Takes the lowest free finger: with 11 and 13 in use, it is 12.
  int finger = FirstFinger + 1;
  const auto isTaken = [&](const auto& entry) { return entry.second == finger; };
  while (std::ranges::any_of(held_, isTaken)) ++finger;
  held_.emplace(name, finger);
  Touches::press(finger, target.pixel);
  frame();
}

void Driver::release(std::string_view name) {
  const auto found = held_.find(name);
  if (found == held_.end()) throw CantDo("\"" + std::string(name) + "\" isn't held");
  Touches::release(found->second);
  held_.erase(found);
  frame();
}

void Driver::drag(std::string_view name, Vec2 pixels, float seconds) {
  const Target target = reach(name, true);
  Touches::press(FirstFinger, target.pixel);
  frame();
  // Counts on 60 frames a second: half a second makes 30 moves, and zero seconds still makes one.
  // The last move lands on the full distance.
  const int frames = std::max(1, static_cast<int>(seconds * 60));
  for (int i = 1; i <= frames; ++i) {
    Touches::move(FirstFinger, target.pixel + pixels * (static_cast<float>(i) / static_cast<float>(frames)));
    frame();
  }
  Touches::release(FirstFinger);
  frame();
}

void Driver::type(std::string_view text) {
  if (!Control::withKeyboard()) throw CantDo("no field takes what is typed");
  Touches::type(text);
  frame();
}

void Driver::pressKey(std::string_view key) {
  // The key stays down for one frame, so the game can see it pressed before it sees it released.
  Touches::pressKey(key);
  frame();
  Touches::releaseKey(key);
  frame();
}

// Eyes

std::vector<std::string> Driver::texts() const {
  std::vector<std::string> texts;
  for (const Canvas::Part& part : seenParts()) {
    const Label* const label = dynamic_cast<Label*>(part.part);
    if (label && !label->text().empty()) texts.push_back(label->plainText());
  }
  return texts;
}

bool Driver::shows(std::string_view textOrName) const {
  for (const Canvas::Part& part : seenParts()) {
    if (!part.graphic) continue;
    // A name also matches through any parent of a visible graphic, so a panel without a picture of
    // its own shows as soon as something in it does.
    for (const Object* object = &part.part->object(); object; object = object->parent()) {
      if (hasName(*object, textOrName)) return true;
    }
    const Label* const label = dynamic_cast<Label*>(part.part);
    // A part of the text is enough here, unlike when a control is sought by its text.
    if (label && engine::contains(label->plainText(), textOrName)) return true;
  }
  return false;
}

Ref<Object> Driver::find(std::string_view name) const {
  const std::vector<Object*> found = named(name);
  return found.empty() ? nullptr : found.front();
}

std::string Driver::text(std::string_view name) const {
  std::string all;
  for (const Label* label : find(name)->allBelow<Label>()) all += (all.empty() ? "" : " ") + label->plainText();
  return all;
}

std::shared_ptr<Picture> Driver::picture(std::string_view name) const {
  return find(name)->getBelow<Image>()->picture();
}

bool Driver::usable(std::string_view name) const {
  const Ref<Button> button = find(name)->get<Button>();
  // An object without a button has nothing that could be switched off, so it counts as usable.
  return !button || button->usable();
}

void Driver::save(const std::filesystem::path& png) const {
  // A bare file name has no parent, and there is no folder to create.
  if (png.has_parent_path()) std::filesystem::create_directories(png.parent_path());
  Display::shot().save(png);
}
