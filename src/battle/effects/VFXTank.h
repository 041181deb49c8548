#pragma once

#include <vector>

#include "engine/Color.h"
#include "engine/Template.h"
#include "records/enums/Equipment.h"
#include "widgets/tanks/IVFXTankUI.h"

class BaseCharacter;
class PointVFX;
struct DB_Item;
struct VFXSet;

// What a tank's items look like on it, in battle and in the menus: weapons light its anchors in the colours of their
// set, and a bullet item gives its shots a trail. In battle each weapon also adds a bullet to its skills.
class VFXTank : public engine::Component, public IVFXTankUI {
  DESCRIBED(VFXTank)

  std::vector<engine::Ref<PointVFX>> RootVFX;  // a preview names its anchors, which hold their effects already
  bool IsTankUI = false;
  engine::Color colorVFX;  // of particles and trails
  engine::Color colorSpr;

  engine::Ref<BaseCharacter> owner;

  // At each set-up of the tank, whose skills have just been reset.
  void InitVFXTank(BaseCharacter& unit);
  void GetVFX();
  void GetVFXDefault(EItemPosition position);

  void onCreated() override { Init(); }
  void Init();
  void InitVFXTankUI(const std::vector<DataItemRef>& listItem) override;
  void GetVFXUI(const std::vector<DataItemRef>& listItem);
  void DeactiveMainFX() { Hide(ListMain); }
  void DeactiveSubFX() { Hide(ListSub); }

 private:
  using Anchors = std::vector<engine::Ref<PointVFX>>;
  struct Worn {
    const VFXSet& set;
    const DB_Item& item;
  };

  static std::vector<Worn> WithEffects(const std::vector<DataItemRef>& listItem);
  static void Hide(const Anchors& anchors);
  void SortAnchors();
  void Light(const Worn& worn);
  void SetTrail(const engine::TemplateRef& trail);

  Anchors ListMain, ListSub;
  std::vector<engine::Ref<engine::Object>> copies;  // of effects, under the anchors
  bool isSetup = false;
};
