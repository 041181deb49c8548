#pragma once

#include "framework/ui/UIBase.h"
#include "records/enums/Units.h"

namespace engine {
class Image;
class Label;
}
class HoldStarUi;
class ListResUi;

struct RarityInfoConfig {
  DESCRIBED(RarityInfoConfig)
  engine::Color color;
  std::string name;  // text key
};

// A rarity's share among the tank pulls, with the tanks that it can give.
class RarityInfoItem : public engine::Component {
  DESCRIBED(RarityInfoItem)

  engine::Ref<ListResUi> listResUi;
  engine::Ref<HoldStarUi> stars;
  engine::Ref<engine::Image> titleBg;
  engine::Ref<engine::Label> textDes;

  void Init(const RarityInfoConfig& config, ERarityUnit rarity);
};

// Tells the odds of the pulls. The page of the tanks is made from the rules, that of the equipment is authored.
class UiRateGacha : public UIBase {
  DESCRIBED(UiRateGacha)

  std::vector<RarityInfoConfig> listRarityConfig;      // by rarity
  std::vector<engine::Ref<engine::Object>> popupRate;  // the pages: tanks, equipment
  engine::Ref<RarityInfoItem> rarityInfoItem;          // the original, hidden
  engine::Ref<engine::Object> rarityInfoItemHolder;

  void ShowPopupRateTank();
  void ShowPopupRateItem();

 private:
  std::vector<engine::Ref<RarityInfoItem>> rows;
};
