#pragma once

#include "engine/Component.h"

namespace engine {
class Button;
class Label;
}
struct GroupPackData;

// The price button of one option of a pack, with its badges. Each label and badge is optional.
class GroupPack : public engine::Component {
  DESCRIBED(GroupPack)

  engine::Ref<engine::Button> buyButton;
  engine::Ref<engine::Label> txtPrice, txtOldPrice, txtXValue, txtSaleValue, txtVipPoint;
  engine::Ref<engine::Object> objVip, objXValue, objSaleValue;
  engine::Ref<engine::Object> objRemoveAds, objRemoveAdsFull;  // only on the packs that end ads
  std::string prefixVip, suffixesVip;                          // around the number of VIP points

  void InitGroupPack(const GroupPackData& data);
  void ShowVip(int points);
};
