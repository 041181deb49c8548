#pragma once

#include <vector>

#include "engine/animation/Tween.h"
#include "framework/ui/HasTabs.h"
#include "framework/ui/UIBase.h"
#include "records/enums/Equipment.h"
#include "screens/garage/TabUnit.h"
#include "widgets/tanks/HasUnits.h"

namespace engine {
class Image;
class Label;
class Particles;
}
class DroneSlot;
class HoldSlotsItem;
class HoldTopInforUnit;
class ScrollUnitResource;
class SkillTreeBtn;
class TabWeaponUnit;
class WorkshopLessons;

// The way to one page, and the red dot on it.
struct DataTabUnit {
  DESCRIBED(DataTabUnit)
  engine::Ref<engine::Button> btnTab;
  engine::Ref<TabUnit> tab;
  engine::Ref<engine::Object> noti;  // optional
};

// The workshop. It shows all tanks of the game in a row, and its pages offer what can be done with the one in the
// middle. The arrows beside it have a dot when something waits for a tank that way.
class UiUpgrade : public UIBase, public HasUnits, public HasTabs {
  DESCRIBED(UiUpgrade)
 public:
  // In the order of the pages.
  enum Tab { Upgrade, Weapon, Skin, Story };

  engine::Ref<ScrollUnitResource> scrollUnit;
  engine::Ref<HoldTopInforUnit> holdTopInforUnit;
  engine::Ref<engine::Image> iconRarity;
  engine::Ref<HoldSlotsItem> holdSlots;  // what the tank wears
  engine::Ref<engine::Button> btnNext, btnBack;
  engine::Ref<engine::Object> notiNext, notiBack;
  engine::Ref<engine::Button> btnSelect;  // takes the tank into battle
  engine::Ref<engine::Label> txtSelect;
  engine::Ref<engine::Object> objTick;
  std::vector<DataTabUnit> tabs;
  std::vector<std::string> spTab;  // the picture of a tab, and that of the open one
  engine::Ref<engine::Particles> FxEvolution;
  engine::Ref<engine::Button> btnAllTank;  // the collection
  engine::Ref<SkillTreeBtn> btnSkillTree;
  engine::Ref<DroneSlot> droneSlot;  // optional
  engine::Ref<WorkshopLessons> lessons;

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;
  void Hide(bool hasShowOutAnim = false) override;
  void onCreated() override;

  void GotoUnit(int index) override;
  void ViewSkin(const DB_SkinUnit& skin) override;
  void SelectTab(int index) override;
  void OnClickTab(int index);
  const ShownUnit& Shown() const { return shown; }
  // Makes one of the player's tanks the one that goes into battle.
  static void SelectUnit(const DataTypeResource& tank);

 private:
  TabWeaponUnit& WeaponTab() const;
  void OnEvolution(int, int);
  void ChangeUnit(bool isRight);
  void OnClickSlotItem(EItemPosition posItem);
  void OnClickCraftItem();
  void OnSelectUnit();
  void ShowWays();
  void ShowHeader();
  void ShowPower(int power);

  ShownUnit shown;
  int curIdxTab = Upgrade;
  engine::Tween powerRun;
  std::optional<DataTypeResource> powerOf;  // whose power is seen
  int powerSeen = 0;
};
