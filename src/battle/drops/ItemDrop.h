#pragma once

#include <vector>

#include "engine/Template.h"
#include "records/DataResource.h"
#include "records/HiddenStats.h"

class BaseCharacter;

namespace engine {
class Body;
class Sprite;
}

// Something that leaps out of a broken box and lies there for the player's tank to take.
class ItemDrop : public engine::Component {
  DESCRIBED(ItemDrop)

  engine::Ref<engine::Sprite> sprItem;
  engine::TemplateRef VFX_TakeItem;  // played on the one who takes it
  float LifeTime = 0;                // seconds; 0: it stays
  engine::Ref<engine::Body> _rb;

  void onStarted() override { InitItem(); }
  void onTouch(const engine::Contact& contact) override;
  virtual void InitItem();
  virtual void TakeItem(BaseCharacter& owner) { (void)owner; }

 private:
  void OnTakeItem(const engine::Contact& contact);
};

// Scatters what is in it as soon as it appears.
class ItemResDrop : public ItemDrop {
  DESCRIBED(ItemResDrop)

  std::vector<DataResource> dataResource;

  void InitItem() override;
};

// Helps whoever takes it for a while.
class ItemStatsDrop : public ItemDrop {
  DESCRIBED(ItemStatsDrop)

  HiddenStats hiddenStats;

  void TakeItem(BaseCharacter& owner) override;

 private:
  void PlayVFX(engine::Object& parent) const;
};

// What is in a box.
class BoxDropItem : public engine::Component {
  DESCRIBED(BoxDropItem)

  std::vector<engine::TemplateRef> ItemDropPref;
  std::vector<float> dropPercent;  // the chance of each, 0 to 1; below 1 in all, it may be empty
  engine::TemplateRef currentItemDrop;

  void onStarted() override { currentItemDrop = GetCurrentDrop(); }
  engine::TemplateRef GetCurrentDrop() const;
  void DropItem();
};
