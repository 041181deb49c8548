/*
 * Builds the odds page of the tanks from the same rates and tank lists that GachaManager gives
 * out, one row for each rarity that can be drawn. The equipment page is merely switched on, as
 * nothing in it is computed here.
 */
#include "screens/gacha/UiRateGacha.h"

#include "data/ConfigStats.h"
#include "engine/At.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/MasterHelper.h"
#include "framework/ui/Localized.h"
#include "gacha/pulls/GachaManager.h"
#include "records/tables/DataBaseCharacter.h"
#include "widgets/resources/ListResUi.h"
#include "widgets/stats/HoldStarUi.h"

DESCRIBE(RarityInfoConfig, void, color, name)
DESCRIBE(RarityInfoItem, engine::Component, listResUi, stars, titleBg, textDes)
DESCRIBE(UiRateGacha, UIBase, listRarityConfig, popupRate, rarityInfoItem, rarityInfoItemHolder)

void RarityInfoItem::Init(const RarityInfoConfig& config, ERarityUnit rarity) {
  // Needs at least one tank of this rarity, because the first one supplies the base level for the
  // stars. ShowPopupRateTank drops empty rarities beforehand.
  const auto tanks = GachaManager::DrawableTanks(rarity);
  stars->InitStar(ConfigStats::ConvertLvToEvolution(tanks.at(0)->baseLevel), true);
  // The rate is a fraction, so 0.25 is shown as 25.
  const float percent = GachaManager::GetRateGachaTankRarity(rarity) * 100;
  textDes->setText(Localized("tank_card_share_x", Localized(config.name), percent));
  titleBg->setColor(config.color);

  std::vector<DataResource> cells;
  for (const DataBaseCharacter* const tank : tanks) cells.push_back({tank->resType, 1});
  listResUi->Init(cells);
}

void UiRateGacha::ShowPopupRateTank() {
  using enum ERarityUnit;
  popupRate.at(0)->show();
  popupRate.at(1)->hide();
  std::vector<ERarityUnit> rarities{Red, Orange, Purple, Common};
  std::erase_if(rarities, [](ERarityUnit rarity) {
    return GachaManager::GetRateGachaTankRarity(rarity) <= 0 || GachaManager::DrawableTanks(rarity).empty();
  });
  const auto fill = [&](RarityInfoItem& row, std::size_t i) {
    row.object().show();
    // Colour and name are looked up by the rarity's own value and not by the row, so a rarity that
    // was left out does not shift those of the rows below.
    row.Init(engine::at(listRarityConfig, static_cast<int>(rarities[i])), rarities[i]);
  };
  MasterHelper::InitListObj(rarities.size(), rarityInfoItem, rows, rarityInfoItemHolder, fill);
}

void UiRateGacha::ShowPopupRateItem() {
  popupRate.at(0)->hide();
  popupRate.at(1)->show();
}
