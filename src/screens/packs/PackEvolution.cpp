/*
 * Shows one option of a tank's evolution pack and sells it until its time is up. Each Init first
 * fetches the active pack into dataEvoPack and then calls InitOption, which reads it to work out
 * the reward. That reward is both listed and put into the order, so the player buys what was
 * shown.
 */
#include "screens/packs/PackEvolution.h"

#include "data/DataManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/At.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIExtention.h"
#include "screens/packs/GroupPack.h"
#include "widgets/resources/ListResUi.h"

DESCRIBE(BasePackEvolution, BasePack, groupPackEvo, listReward)
DESCRIBE(GroupEvoPackName, void, name, des, rarity)
DESCRIBE(PackEvolution, BasePackEvolution, namePack)
DESCRIBE(PackEvolutionShop, BasePackEvolution)

void BasePackEvolution::Setup() {
  BasePack::Setup();
  BindClick(groupPackEvo->buyButton, this, [this] { OnClickBuy(curIdxGroupPack); });
}

void BasePackEvolution::InitOption(int option) {
  // An option past the end falls back to the last one: option 5 of 3 groups becomes index 2.
  curIdxGroupPack = std::min(option, engine::countOf(data->groupData) - 1);
  reward = AbsIAPManager::GetRewardPackEvolution(*data, curIdxGroupPack, dataEvoPack->typeEvo);
  listReward->Init(reward);
  groupPackEvo->InitGroupPack(engine::at(data->groupData, curIdxGroupPack));
  if (holdTime) holdTime->setActive(iapManager->GetShowTimeEvoPack() > 0);
  onStep();
}

PackOrder BasePackEvolution::OrderOf(int index) const {
  return PackOrder::Of(*data, index, reward);
}

std::optional<std::int64_t> BasePackEvolution::EndTime() const {
  // There is no end time until Init has set the pack.
  if (!dataEvoPack) return std::nullopt;
  // Widened before the multiplication, as 3,000,000 seconds in milliseconds no longer fit into 32
  // bits.
  return dataEvoPack->lastTimeActive + std::int64_t{iapManager->GetShowTimeEvoPack()} * 1000;
}

void PackEvolution::Init(const DataTypeResource& typeEvo) {
  const auto& tank = DataManager::Instance()->dbCharacter().GetDatabaseCharacter({RES_type::Char_Player, typeEvo.id});
  const auto option = std::ranges::find(namePack, tank.rarity, &GroupEvoPackName::rarity);
  // A rarity without an entry has nothing to sell, so the popup removes itself.
  if (option == namePack.end()) return object().destroy();
  UIExtention::SetText(txtTitle, option->name);
  InitDes(option->des);
  dataEvoPack = iapManager->GetDataEvoPackActive(typeEvo);
  // The position in namePack is also the index of the option, so its order must match groupData.
  InitOption(static_cast<int>(option - namePack.begin()));
}

void PackEvolutionShop::Init(const DataTypeResource& typeEvo) {
  dataEvoPack = iapManager->GetDataEvoPackActive(typeEvo);
  InitOption(dataEvoPack->idxActive);
}

void PackEvolutionShop::Hide(bool) {
  object().hide();
  ShowNextPromo();
}
