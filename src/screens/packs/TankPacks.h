#pragma once

#include "screens/packs/BasePack.h"

class FigureUi;
class HoldStarUi;
class HoldTopInforUnit;
struct DataBaseCharacter;

// The popups of packs that hold a tank or its cards. All lists of widgets go by option.
class TankPack : public BasePack {
  DESCRIBED(TankPack)

  std::vector<engine::Ref<FigureUi>> previewTank;

 protected:
  void InitContent() override;
  virtual std::optional<DataTypeResource> TankOf(const GroupPackData& option) const { return option.Tank(); }
  // Says which tank an option holds, or nothing for one that holds none.
  virtual void InitInfor(std::size_t /*option*/, const DataBaseCharacter* /*tank*/) {}
};

// A pack whose tank has its whole sign: name, faction, stars and rarity.
class PackCharacter : public TankPack {
  DESCRIBED(PackCharacter)

  std::vector<engine::Ref<HoldTopInforUnit>> topInforUnit;

 protected:
  void InitInfor(std::size_t option, const DataBaseCharacter* tank) override;
  std::string_view TimeKey() const override { return "pack_end_time_x"; }
};

// Sells the tank of an event, in which the purchase is recorded.
class PackEventCharacter : public PackCharacter, public IEventPopup {
  DESCRIBED(PackEventCharacter)

  void InitDbEvent(const DB_Event* dbEvent) override;

 protected:
  PackOrder OrderOf(int index) const override;

 private:
  std::string idEvent;
};

// A pack that says only the name and the stars of its tank.
class UITankPackageNew : public TankPack {
  DESCRIBED(UITankPackageNew)

  std::vector<engine::Ref<HoldStarUi>> holdStar;
  std::vector<engine::Ref<engine::Label>> txtTankName;

 protected:
  void InitInfor(std::size_t option, const DataBaseCharacter* tank) override;
};

// A pack that shows its tank only when that is sold whole, and not as cards.
class UITankPackage : public UITankPackageNew {
  DESCRIBED(UITankPackage)

 protected:
  std::optional<DataTypeResource> TankOf(const GroupPackData& option) const override;
};

// The drone that is only sold for money.
class DroneMeteorPack : public BasePack {
  DESCRIBED(DroneMeteorPack)

  engine::Ref<engine::Label> txNameDrone;
  engine::Ref<FigureUi> skeGra;

 protected:
  void InitContent() override;
};
