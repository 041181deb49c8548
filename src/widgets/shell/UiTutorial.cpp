#include "widgets/shell/UiTutorial.h"

#include "engine/drawing/Display.h"
#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Control.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/interface/Scroll.h"
#include "engine/Time.h"
#include "framework/ui/Page.h"
#include "framework/ui/UIManager.h"

DESCRIBE(UiTutorial, UIBase, img, hand, alphaImg)

namespace {
constexpr int AboveTheDimmer = 1;  // the hand's canvas has 2

engine::Ref<engine::Scroll> listAround(const engine::Frame& control) {
  return control.object().getAbove<engine::Scroll>(engine::Inactive::Include);
}

// How the hand is held. Drawn, it points up and leans to the left.
struct Pose {
  engine::Vec2 tip;
  float turned = 0;  // degrees, to the left
  bool isMirrored = false;
};

// From the finger tip, in units of the hand.
constexpr engine::Rect WholeHand{{-32, -200}, {122, 0}};  // also while it draws back to tap
struct Part {
  engine::Vec2 middle;
  float reach;
};
constexpr Part Parts[]{{{12, -50}, 22}, {{37, -118}, 44}};  // the finger and the palm

bool isOnScreen(const engine::Rect& area) {
  const engine::Rect screen{{}, engine::Display::size()};
  return screen.contains(area.min) && screen.contains(area.max);
}

// Whether something else to press or to read is seen there. What is large, as the tank at home, is seen beside a hand.
bool isTaken(const engine::Rect& area, const engine::Object& target) {
  const float large = 0.25f * engine::Display::size().y;
  const auto mayHide = [&](const engine::Object& part, const engine::Rect& place) {
    return place.touches(area) && place.size().y < large && !part.standsUnder(target);
  };
  const auto isButton = [&](const engine::Button* button) {
    const engine::Object& part = button->object();
    const engine::Rect place = part.get<engine::Frame>()->worldRect();
    const auto uppermost = mayHide(part, place) ? engine::Canvas::touchedAt(place.center()) : nullptr;
    return uppermost && uppermost->standsUnder(part);
  };
  const auto isText = [&](const engine::Label* label) {
    const engine::Object& part = label->object();
    const engine::Rect place = part.matrix().around(label->textRect());
    if (label->text().empty() || !mayHide(part, place)) return false;
    const auto uppermost = engine::Canvas::touchedAt(place.center());
    return !uppermost || uppermost->getAbove<UIBase>() == part.getAbove<UIBase>();
  };
  const engine::Object& screens = UIManager::Instance()->object();
  return std::ranges::any_of(screens.allBelow<engine::Button>(), isButton) ||
         std::ranges::any_of(screens.allBelow<engine::Label>(), isText);
}

// The best comes first. The last is for a control that has no free place around it.
std::vector<Pose> posesAt(const engine::Frame& target, float unit) {
  constexpr float NearEdge = 0.3f, NearEnd = 0.4f, NearTop = 0.1f;  // of the control's height: its text stays readable
  const engine::Rect control = target.worldRect();
  const engine::Vec2 middle = control.center(), size = control.size();
  // A screen that can be pressed anywhere has no edge to point at, and often a text there.
  if (size.y > engine::Display::size().y / 2) return {{middle}};

  // The text of a tab stands under its picture, so there the finger can reach further, and stay clear of what is above.
  const bool isTab = size.x < 1.5f * size.y;
  const float inset = NearEdge * size.y;
  const Pose fromBelow{{middle.x, middle.y - inset}};
  const Pose fromTheRight{{control.max.x - inset, middle.y + inset}, 90, true};
  const Pose fromAbove{{middle.x, isTab ? middle.y : middle.y + inset}, 180, true};
  const Pose fromUpperLeft{{middle.x, middle.y + inset}, 212};
  const Pose aboveTheText{{control.min.x + size.x / 7, middle.y + inset}, 180, true};
  // As far up on the control as it takes to be seen whole above the screen's edge.
  const float whole = std::min(std::max(middle.y, -WholeHand.min.y * unit), control.max.y - NearTop * size.y);
  const Pose besideTheText{{control.max.x - NearEnd * size.y, whole}};
  // From below, only a fingertip would be seen on a tab. The hand rather lies on its neighbour.
  if (isTab) return {fromBelow, fromTheRight, fromUpperLeft, fromAbove, fromTheRight};
  return {fromBelow, fromTheRight, fromAbove, aboveTheText, besideTheText};
}
}

void UiTutorial::SetupTouch(engine::Frame& target, float alpha, float delayShowHand, bool canInteractable) {
  RemoveTutorial();
  img->touchable = canInteractable;
  img->setAlpha(alpha == -1 ? alphaImg : alpha);
  targetObject = &target;
  lift = &target.object().add<engine::Canvas>();
  lift->order = AboveTheDimmer;
  // At a desk, Return presses what the hand points at, unless that has keys of its own.
  if (const auto control = target.object().get<engine::Control>(); control && control->keys.empty()) {
    control->keys = {"Return"};
    lentReturn = control;
  }
  handTime = engine::Time::now() + static_cast<double>(delayShowHand);
  onAfterFrame();
}

void UiTutorial::Spare(engine::Component& control) {
  spared = &control.object().add<engine::Canvas>();
  spared->order = AboveTheDimmer;
}

void UiTutorial::Lift(int order) {
  for (const auto& canvas : {lift, spared})
    if (canvas) canvas->order = order;
}

void UiTutorial::RemoveTutorial() {
  for (auto* const canvas : {&lift, &spared}) {
    if (*canvas) (*canvas)->object().remove(**canvas);
    *canvas = nullptr;
  }
  if (lentReturn) lentReturn->keys.clear();
  lentReturn = nullptr;
  if (const auto list = targetObject ? listAround(*targetObject) : nullptr) list->switchOn(true);
  targetObject = nullptr;
  img->switchOn(true);
  hand->object().hide();
}

void UiTutorial::Hide(bool hasShowOutAnim) {
  RemoveTutorial();
  UIBase::Hide(hasShowOutAnim);
}

// Something else has been opened on top, or a page that closes is still seen there.
bool UiTutorial::IsCovered() const {
  if (Page::isLeavingOver(targetObject->object())) return true;
  const auto& siblings = object().parent()->children();
  const auto above = [this](const engine::Object* other) { return other->active() && other != &object(); };
  return std::any_of(siblings.begin() + static_cast<std::ptrdiff_t>(object().siblingIndex()), siblings.end(), above);
}

// The control may move, and so may the page that it stands on.
void UiTutorial::onAfterFrame() {
  if (!targetObject) return;
  // A drag that begins on the control would scroll it out of sight, and nothing else could bring it back.
  if (const auto list = listAround(*targetObject)) list->switchOn(false);
  // The pause covers it too, though its layer lies below this one. So does the dimmer, which must let it be pressed.
  const bool paused{UIManager::Instance()->GetUiActive(UIName::SettingInGame)};
  const bool covered = paused || IsCovered(), isThere = targetObject->object().activeInTree();
  img->switchOn(isThere && !paused);  // with its control hidden, the dimmer would leave nothing to press
  Lift(covered ? 0 : AboveTheDimmer);
  const bool seen = !covered && isThere && engine::Time::now() >= handTime;
  hand->object().setActive(seen);
  if (!seen) return;
  const bool isBlocking = std::exchange(img->touchable, false);  // what it darkens is still there to be seen
  PlaceHand(hand->object(), *targetObject);
  img->touchable = isBlocking;
}

void UiTutorial::PlaceHand(engine::Object& hand, const engine::Frame& target) {
  const float unit = hand.matrix().yAxis.length();
  for (const Pose& pose : posesAt(target, unit)) {
    hand.setPosition(pose.tip);
    hand.setLocalRotation(pose.turned);
    hand.setLocalScale({pose.isMirrored ? -1.f : 1.f, 1});
    const engine::Matrix place = hand.matrix();
    const auto hidesOthers = [&](const Part& part) {
      const engine::Vec2 middle = place.point(part.middle), reach{part.reach * unit, part.reach * unit};
      return isTaken({middle - reach, middle + reach}, target.object());
    };
    if (isOnScreen(place.around(WholeHand)) && std::ranges::none_of(Parts, hidesOthers)) return;
  }
}
