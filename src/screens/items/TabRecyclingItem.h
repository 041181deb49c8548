#pragma once

#include "engine/Component.h"
#include "records/saved/DataItem.h"

namespace engine {
class Button;
}
class ItemUi;
class ListResUi;

// Takes an item back to its first level, and refunds all that its levels have cost.
class TabRecyclingItem : public engine::Component {
  DESCRIBED(TabRecyclingItem)

  engine::Ref<ItemUi> itemPrevew;
  engine::Ref<ListResUi> listResRecycling;
  engine::Ref<engine::Button> btnDisassemble, btnClose;

  void Init(DataItemRef item);
  void Show();
  void Hide();

  void onCreated() override;

 private:
  void onClickDisassemble();

  DataItemRef data;
};
