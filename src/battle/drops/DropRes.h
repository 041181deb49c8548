#pragma once

#include <functional>

#include "engine/animation/Tween.h"
#include "engine/Component.h"

namespace engine {
class Body;
class Collider;
class Image;
class Picture;
class Sprite;
}

// A piece of loot on its way. It leaps from the wreck, lies for a moment, rises and fades; or it flies straight to its
// counter on the screen. The counter rises when the piece is gone.
class DropRes : public engine::Component {
  DESCRIBED(DropRes)

  engine::Ref<engine::Sprite> sprite;
  engine::Ref<engine::Image> image;  // the piece's picture while it flies in the interface
  engine::Ref<engine::Body> body;
  engine::Ref<engine::Collider> collider;

  using Done = std::function<void()>;
  void Init(engine::Vec2 pos, const std::shared_ptr<engine::Picture>& picture, engine::Object& target, Done onDone);
  void InitWithPhysics(engine::Vec2 pos, const std::shared_ptr<engine::Picture>& picture, Done onDone);
  // Ends the flight; nothing counts any more.
  void Stop();

  void onTouch(const engine::Contact& contact) override;  // with the ground
  void onDisabled() override;

 private:
  void Show(const std::shared_ptr<engine::Picture>& picture, bool isOnScreen, Done onDone);
  void MoveToTarget(const engine::Object& target);
  void FlyUp();
  static void Ring();
  void Arrive();

  Done onDone;
  engine::Tween flyTween;
};
