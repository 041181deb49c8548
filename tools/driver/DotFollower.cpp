#include "driver/DotFollower.h"

#include "data/GameManager.h"
#include "driver/Account.h"
#include "engine/drawing/Display.h"
#include "engine/interface/Button.h"
#include "engine/interface/Frame.h"
#include "engine/interface/Hands.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/Text.h"
#include "engine/World.h"
#include "framework/ui/UIManager.h"

using namespace engine;

namespace {

Vec2 middleOf(const Object& control) {
  const Frame& frame = *Frame::of(control);
  return frame.toScreen(frame.rect().center());
}

bool isInReach(const Object& control) {
  const Vec2 pixel = middleOf(control);
  return Rect{{}, Display::size()}.contains(pixel) && Hands::at(pixel).target == &control;
}

// A dot stands on the corner of its control, or of the card that holds it.
Ref<Pointer> controlOf(const Object& dot) {
  const Object& holder = *dot.parent();
  if (const Ref<Pointer> own = holder.get<Pointer>()) return own;
  std::vector<Button*> buttons = holder.allBelow<Button>();
  std::erase_if(buttons, [](const Button* button) { return !button->usable(); });
  if (buttons.empty()) return holder.getAbove<Pointer>();
  const auto distance = [&](const Button* button) { return (middleOf(button->object()) - middleOf(dot)).length(); };
  return *std::ranges::min_element(buttons, {}, distance);
}

// To the next tank, or the one before.
bool isArrow(const Pointer& control) {
  return std::ranges::count(control.keys, "Left") + std::ranges::count(control.keys, "Right") > 0;
}

// A cell that can still be chosen.
bool isFree(const Object& cell) {
  const auto shows = [&](std::string_view part) { return cell.child(part) && cell.child(part)->active(); };
  return cell.child("Tick") && isInReach(cell) && !shows("Tick") && !shows("Lock") && !shows("InUse") &&
         !shows("Unfit");
}

}

// The red dots that are lit where a finger reaches them.
std::vector<DotFollower::Dot> DotFollower::Lit() {
  std::vector<Dot> lit;
  for (const Image* const image : World::findAll<Image>()) {
    if (image->object().name != "Dot") continue;
    const Ref<Pointer> control = controlOf(image->object());
    if (control && isInReach(control->object())) lit.push_back({&image->object(), control});
  }
  return lit;
}

bool DotFollower::hasBegunGame() {
  return GameManager::Instance()->gameState == GameState::PLAYING ||
         UIManager::Instance()->GetUiActive(UIName::MinigameDrawCard);
}

void DotFollower::Press(const Object& control) {
  constexpr double Moment = 0.05, Patience = 1.5;  // seconds
  Touches::press(0, middleOf(control));
  wait_(Moment);
  Touches::release(0);
  wait_(Patience);
}

// A gift that is paid with an ad comes when the ad closes, and only to those who have seen enough of it.
void DotFollower::WatchAd() {
  constexpr double Enough = 5;  // seconds
  for (const Ref<Button> button : World::findAll<Button>()) {
    if (!button || !button->object().path().ends_with("Ad/Close")) continue;
    wait_(Enough);
    if (button) Press(button->object());
  }
}

std::optional<std::string> DotFollower::Follow() {
  constexpr int Longest = 30;
  constexpr double Pause = 5;  // seconds from the end of an ad until there is another
  wait_(Pause);
  std::string way;
  std::vector<Ref<Object>> behind;  // dots of earlier pages, and those that were tried on this one
  for (int step = 0; step < Longest; ++step) {
    std::vector<Dot> next = Lit();
    std::erase_if(next, [&](const Dot& dot) { return std::ranges::count(behind, dot.object) > 0; });
    if (next.empty()) break;
    const Dot dot = next[luck_() % next.size()];
    way += (way.empty() ? "" : " > ") + dot.control->object().path();
    const auto screen = [] { return UIManager::Instance()->GetLastUiActive().get(); };
    const UIBase* const before = screen();
    if (Changes([&] { Press(dot.control->object()); })) return {};

    // A tab leaves the other dots of its screen, which lead on too. An arrow brings the next tank onto the same page,
    // where the same dots may be lit again. Only the arrow back leads to what has been left.
    if (isArrow(*dot.control)) {
      behind.clear();
      for (const Dot& other : next)
        if (other.control != dot.control && isArrow(*other.control)) behind.push_back(other.object);
    } else if (screen() == before) {
      behind.push_back(dot.object);
    } else {
      for (const Dot& old : next) behind.push_back(old.object);
    }
  }
  return way.empty() || CanFinish() ? std::nullopt : std::optional(way);
}

bool DotFollower::Changes(const std::function<void()>& deed) {
  const Account before = accountNow();
  deed();
  WatchAd();
  return hasBegunGame() || accountNow() != before;
}

// The last press needs no dot where nothing else is to be done: a green button takes a gift, and Return does what its
// page is for, perhaps after a choice.
bool DotFollower::CanFinish() {
  Choose();
  const auto green = Picture::load("ui/button-green");
  for (const Ref<Button> button : World::findAll<Button>()) {
    const Ref<Image> image = button ? button->object().get<Image>() : nullptr;
    const Ref<Label> label = button ? button->object().get<Label>() : nullptr;
    const bool isGift = image && image->picture() == green && !(label && contains(label->text(), "$"));
    const bool isReady = isGift && button->usable() && isInReach(button->object());
    if (isReady && Changes([&] { Press(button->object()); })) return true;
  }
  const auto pressReturn = [this] {
    constexpr double Moment = 0.05, Patience = 1.5;  // seconds
    Touches::pressKey("Return");
    wait_(Moment);
    Touches::releaseKey("Return");
    wait_(Patience);
  };
  return Changes(pressReturn);
}

// Lays what fits on the anvil, or takes tanks that are free, from the first on: what belongs together stands together.
// A chosen cell has a tick.
void DotFollower::Choose() {
  constexpr int Most = 3;
  for (int i = 0; i < Most; ++i) {
    std::vector<Button*> cells = World::findAll<Button>();
    std::erase_if(cells, [](const Button* button) { return !isFree(button->object()); });
    if (cells.empty()) return;
    const auto inOrder = [](const Button* cell) {
      const Vec2 middle = middleOf(cell->object());
      return std::pair(-std::lround(middle.y), middle.x);
    };
    Press((*std::ranges::min_element(cells, {}, inOrder))->object());
  }
}
