#pragma once

#include "records/enums/Units.h"
#include "screens/packs/BasePack.h"

// Sells the cards of one tank while the window runs that its evolution has opened. It shows one of the pack's options.
class BasePackEvolution : public BasePack, public IEvolutionPopup {
  DESCRIBED(BasePackEvolution)

  engine::Ref<GroupPack> groupPackEvo;
  engine::Ref<ListResUi> listReward;

  void Setup() override;

 protected:
  void InitOption(int option);
  PackOrder OrderOf(int index) const override;
  std::optional<std::int64_t> EndTime() const override;

  std::shared_ptr<DataEvoPackActive> dataEvoPack;

 private:
  std::vector<DataResource> reward;
  int curIdxGroupPack = 0;
};

struct GroupEvoPackName {
  DESCRIBED(GroupEvoPackName)
  std::string name;              // text key
  std::vector<std::string> des;  // text keys
  ERarityUnit rarity = ERarityUnit::Common;
};

// Sells the option for the tank's rarity. It pops up after an evolution and then waits in the shop.
class PackEvolution : public BasePackEvolution {
  DESCRIBED(PackEvolution)

  std::vector<GroupEvoPackName> namePack;  // by option

  void Init(const DataTypeResource& typeEvo) override;

 protected:
  void OnBuySuccess(const PackOrder&) override { Hide(); }
};

// Sells the option that the tank's window names. It stays open after a purchase, and is kept when it closes.
class PackEvolutionShop : public BasePackEvolution {
  DESCRIBED(PackEvolutionShop)

  void Init(const DataTypeResource& typeEvo) override;
  void Hide(bool hasShowOutAnim = false) override;
};
