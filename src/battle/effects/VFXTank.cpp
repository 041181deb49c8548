/*
 * Turns a list of items into colours, lit anchors, trails and extra bullets. Both ways in,
 * InitVFXTank for battle and InitVFXTankUI for previews, end in Light for each item that
 * WithEffects lets through. Light leaves the item's colours in colorVFX and colorSpr, and SetTrail
 * reads colorVFX afterwards, so the order of the calls decides a trail's colour. Anchors must be
 * sorted into ListMain and ListSub before anything is lit.
 */
#include "battle/effects/VFXTank.h"

#include "battle/attacks/BaseAttack.h"
#include "battle/effects/PointVFX.h"
#include "battle/effects/VFXTankManager.h"
#include "battle/units/BaseCharacter.h"
#include "engine/animation/Skeleton.h"
#include "progression/items/ItemManager.h"

DESCRIBE(VFXTank, engine::Component, RootVFX, IsTankUI, colorVFX, colorSpr)

using enum EItemPosition;

// ---- In battle

void VFXTank::InitVFXTank(BaseCharacter& unit) {
  // The set-up can run again on the same tank, so the copies of the last run go first; the
  // exchange leaves the list empty for the new ones.
  for (const auto& copy : std::exchange(copies, {})) copy->destroy();
  const auto anchors = object().allBelow<PointVFX>(engine::Inactive::Include);
  RootVFX.assign(anchors.begin(), anchors.end());
  SortAnchors();
  owner = &unit;
  if (unit.skeletonAnimation && object().parent() != &unit.skeletonAnimation->object())
    object().setParent(&unit.skeletonAnimation->object());
  GetVFX();
}

void VFXTank::GetVFX() {
  constexpr float ShootDelay = 0.1f;
  // Without items Light never runs here, so the default trail takes whatever colorVFX holds
  // already.
  if (owner->Data->ListItem.empty()) return GetVFXDefault(Bullet);
  bool hasTrail = false;
  for (const Worn& worn : WithEffects(owner->Data->ListItem)) {
    const EItemPosition position = worn.item.position;
    // Must come before SetTrail below, which hands the colour set here to the skills.
    Light(worn);
    if (position == MainWeapon || position == SubWeapon) {
      for (const auto& skill : position == MainWeapon ? owner->skillCf : owner->autoSkillCf)
        skill->ChangeTotalBullet(1, ShootDelay);
    }
    if (position == Bullet) {
      SetTrail(worn.set.GetRarityVFX(Bullet, worn.item.rarity));
      hasTrail = true;
    }
    // Until a bullet item turns up, each other item sets the default trail anew in its own colour.
    // For a main weapon, a bullet and a shield in that order, the weapon sets the default, the
    // bullet replaces it, and the shield leaves it alone.
    if (!hasTrail) GetVFXDefault(Bullet);
  }
}

void VFXTank::GetVFXDefault(EItemPosition position) {
  const auto effects = VFXTankManager::Instance();
  if (position == Bullet && effects) SetTrail(effects->GetDefaultVFXSet().GetRarityVFX(Bullet, ERarity::Common));
}

void VFXTank::SetTrail(const engine::TemplateRef& trail) {
  for (const auto& skill : owner->skillCf) {
    skill->VFXTrail = trail;
    skill->color = colorVFX;
  }
}

// ---- In the menus

void VFXTank::Init() {
  // Runs once, though both onCreated and InitVFXTankUI call it. In battle the anchors are gathered
  // by InitVFXTank instead.
  if (!std::exchange(isSetup, true) && IsTankUI) SortAnchors();
}

void VFXTank::InitVFXTankUI(const std::vector<DataItemRef>& listItem) {
  Init();
  GetVFXUI(listItem);
}

void VFXTank::GetVFXUI(const std::vector<DataItemRef>& listItem) {
  // Everything goes dark first, so that a weapon that has been taken off doesn't stay lit.
  DeactiveMainFX();
  DeactiveSubFX();
  for (const Worn& worn : WithEffects(listItem)) Light(worn);
}

// ---- Both

std::vector<VFXTank::Worn> VFXTank::WithEffects(const std::vector<DataItemRef>& listItem) {
  std::vector<Worn> worn;
  const auto effects = VFXTankManager::Instance();
  if (!effects) return worn;
  for (const DataItemRef& item : listItem) {
    const VFXSet* const set = effects->GetVFXSet(item->type.resType);
    const DB_Item* const known = ItemManager::Instance()->dbItem->FindDbItem(item->type);
    // Items without a set or a database entry are left out. Worn holds references and no copies,
    // so the list must not outlive the sets and the entries.
    if (set && known) worn.push_back({*set, *known});
  }
  return worn;
}

void VFXTank::SortAnchors() {
  ListMain.clear();
  ListSub.clear();
  for (const auto& anchor : RootVFX) {
    if (anchor->VFXPos == MainWeapon) ListMain.push_back(anchor);
    if (anchor->VFXPos == SubWeapon) ListSub.push_back(anchor);
  }
  Hide(RootVFX);
}

void VFXTank::Hide(const Anchors& anchors) {
  for (const auto& anchor : anchors) anchor->object().hide();
}

// Takes the item's colours, and shows it at its anchors if it is a weapon.
void VFXTank::Light(const Worn& worn) {
  const EItemPosition position = worn.item.position;
  colorVFX = worn.set.ColorOf(worn.item.rarity);
  colorSpr = worn.set.color;
  const engine::TemplateRef effect = worn.set.GetRarityVFX(position, worn.item.rarity);
  // The colours above are taken for other items too, as a trail needs them.
  if (!effect || (position != MainWeapon && position != SubWeapon)) return;
  for (const auto& anchor : position == MainWeapon ? ListMain : ListSub) {
    if (!IsTankUI) copies.push_back(engine::instantiate(effect, &anchor->object()));
    anchor->InitColor(colorVFX, colorSpr);
    anchor->object().show();
  }
}
