#include "battle/hud/UiDungeonGameplay.h"

#include "battle/hud/DropChest.h"
#include "battle/hud/PortalChanneling.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/Tween.h"
#include "engine/Delay.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"

DESCRIBE(UiDungeonGameplay, UIGamePlay, levelAnnoucementText, portalChanneling, cutScene, dropChest)

// Clears what the last descent left on the screen if it was given up between two floors.
void UiDungeonGameplay::Show(std::function<void()> onHideDone) {
  UIGamePlay::Show(std::move(onHideDone));
  engine::Delay::cancelAll(*this);
  engine::tween::stop(*portalChanneling);
  portalChanneling->UnShow();
  cutScene->hide();
  btnSetting->object().show();
}

void UiDungeonGameplay::Annouce(const std::string& text) {
  engine::Label& label = *levelAnnoucementText;
  engine::tween::stop(label.object());
  label.setText(text);
  label.setAlpha(0);
  engine::tween::sequence(label)
      .append(engine::tween::fade(label, 1, 1.5f))
      .wait(1)
      .append(engine::tween::fade(label, 0, 1));
}

void UiDungeonGameplay::ShowPortal(std::function<void()> onComplete) {
  portalChanneling->Show([this, done = std::move(onComplete)] {
    cutScene->show();
    engine::Delay::call(*this, 1, [this, done] {
      cutScene->get<engine::ClipPlayer>()->play("Open");  // and then it hides
      if (done) done();
    });
  });
}

// The entry is paid by now, so the pause goes: whoever left through it would not be handed the chest.
void UiDungeonGameplay::StartDropChest(engine::Vec2 dropWorldPosition, std::function<void()> onComplete) {
  btnSetting->object().hide();
  dropChest->StartDropChest(dropWorldPosition, std::move(onComplete));
}
