#pragma once

#include "data/Receipt.h"
#include "engine/animation/Tween.h"
#include "framework/ui/UIBase.h"

class ResourceCard;
class ResourceChest;
class ResourceCountCard;

// Opens a chest. Its rewards are the player's before anything is seen; then they come out card by card, and at last
// lie side by side. A tap hurries what is moving, or else goes on.
class UiOpenChest : public UIBase {
  DESCRIBED(UiOpenChest)

  engine::Ref<ResourceChest> resourceChest;
  // Originals, hidden.
  engine::Ref<ResourceCard> resourceCard;
  engine::Ref<ResourceCountCard> resourceCountCard;
  engine::Ref<engine::Object> placeHolder;

  engine::Ref<engine::Object> finalRewardContainer, receiveText;
  engine::Ref<engine::Button> tapToContinue;

  void Setup() override;
  void Init(const DataTypeResource& chestType, const std::vector<DataResource>& reward);

 private:
  void Continue();
  void StartOpenChest();
  void NextGift();
  void NextCountCard();
  void ShowAllGift();
  void Close();
  engine::Ref<ResourceCard> SpawnCard(const DataResource& reward, engine::Object* parent) const;
  engine::Ref<ResourceCountCard> SpawnCountCard() const;

  Receipt allReward;
  int resourceCount = 0;  // cards still in the chest
  bool showAllGift = false;
  engine::Tween currentSequence;
  engine::Ref<ResourceCard> cardAppearing;
  engine::Ref<ResourceCountCard> countCardAppearing, countCardFollow;
};
