#pragma once

#include "records/saved/DataUnit.h"
#include "widgets/tanks/HorizontalScrollResource.h"

class HoldTankUi;
struct DB_SkinUnit;

// All tanks of the game in a row, the player's current one in the middle at first.
class ScrollUnitResource : public HorizontalScrollResource {
  DESCRIBED(ScrollUnitResource)

  engine::Ref<HoldTankUi> curUnit;  // in the middle
  int SelectIdx = 0;                // the player's current tank
  int SelectSkinIdx = 0;

  // In the workshop tanks don't greet.
  void Initialize(bool onUpgrade);
  // Catches up after the player's current tank or its skin may have changed.
  void ResetSelectUnit(bool isGotoObj);
  void GoTo(int idx);
  // Tries a skin on the tank in the middle, and takes it off again.
  void IntroSkin(const DB_SkinUnit& db, bool isLocked);
  void TakeOffSkin();

  static int IndexOf(const DataTypeResource& tank);
  static int IndexOfCurrentTank();
  // On the main page a tank leads to its own place in the workshop; on any other nothing happens.
  static void OnClickUnit(int index);

 protected:
  engine::Ref<engine::Object> OnGetObj(int index, engine::Vec2 position) override;
  void OnGotoObj(int index, engine::Object& card) override;

 private:
  void ReadSelected();
  engine::Ref<HoldTankUi> Spawn(const DB_SkinUnit& skin, int index);

  bool OnUpgrade = false;
  const DB_SkinUnit* curSkin = nullptr;  // on the tank in the middle
};
