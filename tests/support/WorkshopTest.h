#pragma once

#include "data/Receipt.h"
#include "engine/interface/Button.h"
#include "progression/items/ItemManager.h"
#include "support/GameTest.h"
#include "support/WatchAds.h"

// A rich player far in the campaign, where all rooms of the workshop are open. He watches every ad to its end.
class WorkshopTest : public GameTest {
 protected:
  static constexpr DataTypeResource Gold{RES_type::Gold, 0}, Gem{RES_type::Gem, 0};
  static constexpr DataTypeResource Kettlebug{RES_type::Char_Player, 0}, Pepperpot{RES_type::Char_Player, 1};

  WorkshopTest()
      : GameTest([] {
          shortcuts::skipTutorial();
          shortcuts::reachLevel(60);
          shortcuts::makeRich();
        }) {
    watchAds();
  }

  static DataUnit& tank() { return *hub().GetCurrentDataUnit(); }
  static ItemManager& items() { return *ItemManager::Instance(); }

  static DataItemRef giveItem(RES_type set, ERarity rarity, EItemPosition slot, std::int16_t level = 1) {
    return items().AddItem({{.type = items().GetTypeItem(set, rarity, slot, 0), .level = level}}).at(0);
  }

  // One of a list's cells, which all have the same name. They count from the upper left.
  void pressCell(std::string_view list, std::size_t index) {
    std::vector<engine::Object*> cells = find(list)->children();
    std::erase_if(cells, [](engine::Object* cell) { return !cell->active(); });
    std::ranges::sort(cells, {},
                      [](engine::Object* cell) { return std::pair(-cell->position().y, cell->position().x); });
    const engine::Ref<engine::Object> cell = cells.at(index);
    const std::string name = std::exchange(cell->name, "TheCell");
    go({"TheCell"});
    if (cell) cell->name = name;
  }

  // With two fingers that lift in the same frame.
  void pressTwice(std::string_view name) {
    const auto button = find(name)->get<engine::Button>();
    button->clicked();
    button->clicked();
    run(0.6f);
  }
};
