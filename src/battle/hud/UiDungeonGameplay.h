#pragma once

#include "battle/hud/UIGamePlay.h"

class DropChest;
class PortalChanneling;

// A dungeon announces its floors, and a portal leads from one to the next.
class UiDungeonGameplay : public UIGamePlay {
  DESCRIBED(UiDungeonGameplay)

  engine::Ref<engine::Label> levelAnnoucementText;
  engine::Ref<PortalChanneling> portalChanneling;
  engine::Ref<engine::Object> cutScene;  // covers the change of floors
  engine::Ref<DropChest> dropChest;

  void Show(std::function<void()> onHideDone = {}) override;
  void Annouce(const std::string& text);
  void ShowPortal(std::function<void()> onComplete);
  void StartDropChest(engine::Vec2 dropWorldPosition, std::function<void()> onComplete);
};
