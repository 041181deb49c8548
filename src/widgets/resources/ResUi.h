#pragma once

#include <functional>

#include "engine/Component.h"
#include "records/DataResource.h"

namespace engine {
class Button;
class Label;
}
class ItemUi;
class VisualResUI;

// A cell with an amount of anything. Touched, it explains what it holds.
class ResUi : public engine::Component {
  DESCRIBED(ResUi)

  engine::Ref<VisualResUI> visual;
  engine::Ref<engine::Label> txtValue;       // the amount, or the level of an item; optional
  engine::Ref<engine::Label> txtDesc;        // its authored description, on the cards of a draw
  engine::Ref<engine::Button> btnShowInfor;  // not where a press chooses, claims or turns the cell
  engine::Ref<ItemUi> itemUI;                // locks an item that asks for a higher rank; not in those cells either
  std::string xValue;                        // before the amount
  bool isConvertValue = true;                // 2k, not 2000

  DataResource data;

  // The callback hears of a touch, unless this is an item or a tank card.
  void Init(const DataResource& data, std::function<void()> onClickRes = {});
  // A reward that a touch claims, without explaining it first.
  void InitClaim(const DataResource& data, std::function<void()> claim);

 private:
  void InitItem();
  std::string ValueText() const;
  void OnClickRes();

  std::function<void()> _cb;
  bool isClaimable = false;
  bool isSetup = false;
};
