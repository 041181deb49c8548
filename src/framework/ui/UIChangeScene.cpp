/*
 * Moves two halves together and apart in a chain: Show starts OnClose, which runs the caller's
 * work once the halves have met, waits, and starts OnOpent, which ends in Hide. The object that
 * catches touches is shown from Show until Hide. A new Show stops the running slide and begins
 * again.
 */
#include "framework/ui/UIChangeScene.h"

#include "engine/Guard.h"
#include "engine/interface/Frame.h"

DESCRIBE(UIChangeScene, UIBase, objInteracable, durationAction, durationWait, imgLeft, imgRight, easeClose, easeOpent)

engine::PerRun<std::function<void()>> UIChangeScene::OnHide;

namespace {
constexpr float Aside = 1500;  // how far each half stands from the middle while it is open
}

void UIChangeScene::onCreated() {
  objInteracable->hide();
}

void UIChangeScene::onDisabled() {
  running.stop();
}

void UIChangeScene::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  objInteracable->show();
  OnClose();
}

void UIChangeScene::OnClose() {
  running.stop();
  // The easings go by the curtain's coming and going, so easeOpent belongs to the halves closing.
  running = Slide(Aside, 0, easeOpent)
                .call([this] {
                  // Taken out first, so the work runs once and isn't repeated by the next curtain.
                  if (const auto work = std::exchange(onWait, {})) work();
                })
                .wait(durationWait)
                .onComplete([this] { OnOpent(); });
}

void UIChangeScene::OnOpent() {
  running = Slide(0, Aside, easeClose).onComplete([this] { Hide(false); });
}

engine::Sequence UIChangeScene::Slide(float from, float to, engine::Easing ease) {
  // The halves mirror each other: on closing, the left goes from -1500 to 0 and the right from
  // 1500 to 0.
  imgLeft->setPosition({-from, 0});
  imgRight->setPosition({from, 0});
  auto slide = engine::tween::sequence(*this);
  slide.append(engine::tween::moveX(*imgLeft, -to, durationAction).ease(ease))
      .join(engine::tween::moveX(*imgRight, to, durationAction).ease(ease))
      .realTime();
  return slide;
}

void UIChangeScene::Hide(bool hasShowOutAnim) {
  objInteracable->hide();
  UIBase::Hide(hasShowOutAnim);
  // Comes last, when the curtain is already hidden. Emptying it before the call keeps a new one
  // that the callback may set.
  if (const auto opened = std::exchange(*OnHide, {})) engine::guarded(this, "OnHide", opened);
}
