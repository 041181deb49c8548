#include "screens/tutorial/TutorialGuide.h"

#include "data/GameManager.h"
#include "engine/drawing/Display.h"
#include "engine/interface/Button.h"
#include "engine/interface/Frame.h"
#include "engine/interface/Hands.h"
#include "engine/interface/Image.h"
#include "engine/Time.h"
#include "framework/ui/Bars.h"
#include "framework/ui/UIManager.h"
#include "progression/TutorialManager.h"
#include "widgets/shell/UiTutorial.h"

DESCRIBE(TutorialWay, void, steps, button)
DESCRIBE(TutorialGuide, engine::Component, hand, ways, patience)

using engine::Button;
using engine::Pointer;
using engine::Ref;

namespace {

engine::Frame& frameOf(const Pointer& control) {
  return *control.object().get<engine::Frame>();
}

bool canPress(const Ref<Pointer>& control) {
  if (!control || !control->enabled()) return false;
  if (const auto button = control.as<Button>(); button && !button->usable()) return false;
  const engine::Vec2 middle = frameOf(*control).worldRect().center();
  return engine::Rect{{}, engine::Display::size()}.contains(middle) &&
         engine::Hands::at(middle).target == &control->object();
}

Ref<Pointer> findWithKey(std::string_view key) {
  for (Button* const button : UIManager::Instance()->object().allBelow<Button>()) {
    if (std::ranges::count(button->keys, key) > 0 && canPress(button)) return button;
  }
  return nullptr;
}

// A button's colour says what it does. It may lie on another one, as FREE does on a price.
bool shows(const Pointer& control, std::initializer_list<std::string_view> colours) {
  const auto isOneOf = [&colours](const engine::Image* image) {
    return std::ranges::any_of(colours, [image](std::string_view colour) {
      return image->picture() == engine::Picture::load("ui/button-" + std::string(colour));
    });
  };
  return std::ranges::any_of(control.object().allBelow<engine::Image>(), isOneOf);
}

bool isGift(const Pointer& control) {
  return shows(control, {"green"});
}

// It is open already, costs something, or leads to another page.
bool leadsAstray(const Pointer& control) {
  return shows(control, {"yellow", "violet", "blue"});
}

// What the lit red dots speak of: the control in which one stands, or the gift on its card. Those of the tab bar speak
// of other pages.
std::vector<Ref<Pointer>> findPromised() {
  const UIManager& screens = *UIManager::Instance();
  const auto dot = engine::Picture::load("ui/dot");
  std::vector<Ref<Pointer>> promised;
  for (const engine::Image* const image : screens.object().allBelow<engine::Image>()) {
    if (image->picture() != dot || image->object().standsUnder(screens.controllerUI->object())) continue;
    const engine::Object& holder = *image->object().parent();
    if (const auto own = holder.getAbove<Pointer>()) {
      promised.push_back(own);
    } else {
      for (Pointer* const control : holder.allBelow<Pointer>())
        if (isGift(*control)) promised.push_back(control);
    }
  }
  return promised;
}

bool isFinished() {
  return TutorialManager::Instance()->StepTutorial() > static_cast<int>(ETutorialStep::StarterOffer);
}

bool isAtHome() {
  const auto top = UIManager::Instance()->GetLastUiActive();
  return top && top->uiName == UIName::Main;
}

bool isOverlayPointing() {
  const auto overlay = UIManager::Instance()->GetUiActive<UiTutorial>(UIName::Tutorial);
  return overlay && overlay->hand->object().active();
}

}

void TutorialGuide::onStarted() {
  if (isFinished()) return object().hide();
  start(Watch());
}

// The last step may end in the workshop. The hand still leads home then, where the starter offer waits.
engine::Routine TutorialGuide::Watch() {
  constexpr float Glance = 0.1f;  // seconds
  while (!isFinished() || !isAtHome()) {
    if (const auto way = FindWay(); way != target) PointAt(way);
    co_await engine::RealSeconds(Glance);
  }
  object().hide();
}

void TutorialGuide::PointAt(const Ref<Pointer>& control) {
  if (target) target->clicked.remove(this, &TutorialGuide::OnFollowed);
  target = control;
  if (target) target->clicked.add(this, &TutorialGuide::OnFollowed);
  since = engine::Time::real();
}

void TutorialGuide::OnFollowed() {
  followed.push_back(target);
}

Ref<Pointer> TutorialGuide::FindWay() {
  const GameState state = GameManager::Instance()->gameState;
  if (state == GameState::PLAYING || state == GameState::PAUSE || isOverlayPointing()) return nullptr;
  const std::vector<Ref<Pointer>> promised = findPromised();
  for (const auto& control : promised)
    if (isGift(*control) && canPress(control)) return control;

  const auto isDue = [](ETutorialStep step) {
    return step == ETutorialStep::StarterOffer ? TutorialManager::Instance()->IsEndTut()
                                               : TutorialManager::Instance()->IsTut(step);
  };
  for (const TutorialWay& way : ways) {
    const auto object = UIManager::Instance()->object().child(way.button);
    const auto control = object ? object->get<Pointer>() : nullptr;
    const bool isOpen = canPress(control) && !shows(*control, {"grey"});  // FIGHT! is grey at a level that is locked
    if (isOpen && std::ranges::any_of(way.steps, isDue)) return control;
  }
  if (UIManager::Instance()->GetUiActive(UIName::LoseCampain)) return nullptr;  // a defeat lights its own way on

  std::erase_if(followed, [&](const auto& control) { return std::ranges::count(promised, control) == 0; });
  for (const auto& control : promised) {
    if (std::ranges::count(followed, control) > 0 || !canPress(control)) continue;
    if (!leadsAstray(*control)) return control;
    followed.push_back(control);  // a tab that is open now, and shows no gift
  }
  // Return may spend something or lead further away, so it is only for screens that can't simply be left.
  const auto leaves = findWithKey("Escape");
  return leaves ? leaves : findWithKey("Return");
}

void TutorialGuide::onAfterFrame() {
  hand->setActive(target && target->enabled() && engine::Time::real() >= since + static_cast<double>(patience));
  if (hand->active()) UiTutorial::PlaceHand(*hand, frameOf(*target));
}
