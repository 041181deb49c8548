/*
 * Keeps one counter for each resource key in dicDropRes, made from the hidden dropPf when first
 * needed and reused later. InitDropRes chooses which of them are seen and sets those to 0. It has
 * to have named a key before UpdateTextDrop counts it.
 */
#include "battle/hud/UIWithLoot.h"

#include "battle/hud/DropObjUi.h"
#include "data/DataManager.h"
#include "engine/interface/Image.h"
#include "framework/ui/UIExtention.h"

DESCRIBE(UIWithLoot, UIBase, dropPf, holdDropRes)

using engine::Object;
using engine::Ref;

void UIWithLoot::Setup() {
  UIBase::Setup();
  dropPf->object().hide();
}

void UIWithLoot::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  InitDropRes({});
}

// Null for a key without a counter, and also for a counter that exists but is hidden.
Ref<Object> UIWithLoot::CounterOf(const std::string& key) const {
  const auto counter = dicDropRes.find(key);
  if (counter == dicDropRes.end() || !counter->second->object().activeInTree()) return nullptr;
  return &counter->second->icon->object();
}

void UIWithLoot::InitDropRes(const std::vector<DataTypeResource>& data) {
  for (const auto& [key, counter] : dicDropRes) counter->object().hide();
  for (const DataTypeResource& type : data) {
    Ref<DropObjUi>& counter = dicDropRes[DataTypeResource::GetKeyRes(type)];
    // A new key starts with an empty reference, so the copy is made only once per key.
    if (!counter) counter = engine::World::copy(dropPf->object(), holdDropRes.get())->get<DropObjUi>();
    counter->object().show();
    UIExtention::SetSprite(counter->icon, DataManager::Instance()->GetSprite(type));
    counter->UpdateText(0, true);
  }
}

void UIWithLoot::UpdateTextDrop(const std::string& key, int value) {
  // Throws std::out_of_range for a key that InitDropRes was never given.
  dicDropRes.at(key)->UpdateText(value, false);
}
