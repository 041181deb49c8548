/*
 * Opens the page, fills one reused cell per crafted item and lets the cells grow in one by one. A
 * single item gets a larger size and the middle of the list instead.
 */
#include "screens/items/TabItemCraftAll.h"

#include "engine/animation/Tween.h"
#include "engine/At.h"
#include "engine/interface/Frame.h"
#include "engine/interface/ReusedList.h"
#include "widgets/items/ItemUi.h"

DESCRIBE(TabItemCraftAll, UIBase, listItem)

void TabItemCraftAll::ShowItems(std::vector<DataItemRef> items, std::function<void()> onHide) {
  constexpr float Interval = 0.05f, Growing = 0.2f;  // seconds
  constexpr float Alone = 2;                         // how large a single item lies in the middle
  Show(std::move(onHide));
  // Counted first, because the list is moved into the callback below.
  const int count = engine::countOf(items);
  listItem->show(count, [items = std::move(items)](engine::Object& cell, int i) {
    // A reused cell may still be growing from an earlier show; that tween is ended before the cell
    // gets its new item.
    engine::tween::complete(cell);
    cell.get<ItemUi>()->InitItem(*engine::at(items, i));
  });
  const float size = count == 1 ? Alone : 1;
  if (count == 1) {
    const engine::Vec2 room = listItem->object().get<engine::Frame>()->size();
    // Y runs downwards as negative, so a room of 400 by 300 gives (200, -150).
    listItem->at(0)->get<engine::Frame>()->setPosition({room.x / 2, -room.y / 2});
  }
  // Stops where at() gives no cell. The fourth cell, i = 3, starts after 0.15 seconds.
  for (int i = 0; const auto cell = listItem->at(i); ++i) {
    cell->setLocalScale({0, 0});
    engine::tween::scale(*cell, size, Growing).ease(engine::Easing::OutBack).delay(Interval * static_cast<float>(i));
  }
}
