#pragma once

#include <functional>
#include <vector>

#include "engine/Component.h"
#include "records/saved/DataFactions.h"

namespace engine {
class Button;
}
class AllTankBtn;

// Chooses the tank for one slot of a faction. Closing it applies the choice.
class PopupSelectTankFaction : public engine::Component {
  DESCRIBED(PopupSelectTankFaction)

  engine::Ref<engine::Button> btnClose;
  engine::Ref<AllTankBtn> btnTank;  // the original, hidden
  engine::Ref<engine::Object> holdBtn;

  void Show(const DataFaction& faction, std::size_t slotIdx);
  void Hide();

  void onCreated() override;

 private:
  void initTank();
  void OnClickBtn(const AllTankBtn& cell);
  void Commit();

  DataFaction data;  // with the choice so far
  std::size_t slotIdx = 0;
  std::vector<engine::Ref<AllTankBtn>> listBtn;
};
