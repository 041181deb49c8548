/*
 * Fills the hall of one faction. Init chooses the faction and must follow Show, because until then
 * dbFaction is null and RefreshUI draws nothing. Each refresh joins the faction's fixed stats with
 * the player's record, giving every slot a bonus line and, where there is one, a pedestal, and
 * then works out the skill from the faction's total stars. A tap on a pedestal opens the popup
 * with the current record.
 */
#include "screens/factions/UiFaction.h"

#include "data/DataManager.h"
#include "data/tanks/CharacterManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/At.h"
#include "engine/drawing/Particles.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/MasterHelper.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Localized.h"
#include "framework/ui/NumberText.h"
#include "framework/ui/UIExtention.h"
#include "screens/factions/PopupSelectTankFaction.h"
#include "screens/factions/SlotFactionContainer.h"
#include "widgets/FillBar.h"
#include "widgets/tanks/FigureUi.h"

DESCRIBE(SlotFaction, engine::Component, imgStats, txtRequire, objLock, objPlus, btnPlus, noti, skeletonView, fxSlot)
DESCRIBE(UiFaction, UIBase, txtName, imgBanner, imgEmblem, imgSkill, imgSkillProgress, txtSkillName, txtSkillDes,
         txtSkillDesCD, txtSkillLevel, txtSkillProgress, objLockSkill, slot, slotPf, holdSlot, popupSelectTank)

void SlotFaction::Init(const DB_FactionSO& faction, std::size_t slotIdx, const DataUnit* dataUnit, bool isLock) {
  const DB_FactionStats& stats = faction.stats.at(slotIdx);
  UIExtention::SetSprite(imgStats, stats.Icon());
  txtRequire->setText(engine::format("{0} {1}", Localized(faction.desRequire), stats.require));
  objLock->setActive(isLock);
  objPlus->setActive(!isLock && !dataUnit);
  // Reads the plus sign set just above, so the order matters: a locked or filled slot gets no dot,
  // whatever the faction's notification says.
  noti->setActive(objPlus->active() && CharacterManager::Instance()->HasNotiFaction(faction.type));
  // Stays on when a tank is in the slot, so that it can be exchanged or taken out.
  btnPlus->object().setActive(!isLock);
  skeletonView->object().setActive(dataUnit);
  if (dataUnit) skeletonView->ShowTank(dataUnit->type, dataUnit->skin);
  setFxSlot(dataUnit != nullptr, faction.color);
}

void SlotFaction::setFxSlot(bool isActive, engine::Color color) {
  fxSlot->object().setActive(isActive);
  if (isActive) fxSlot->setColor(color);
}

void UiFaction::Setup() {
  UIBase::Setup();
  // Bound once for the page, by index; the faction and its record are looked up at the tap, so the
  // same binding serves every faction.
  for (std::size_t i = 0; i < slot.size(); ++i) BindClick(slot[i]->btnPlus, this, [this, i] { OnClickPlus(i); });
}

void UiFaction::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  // The popup may still be open from an earlier visit, with a copy of another faction's record.
  popupSelectTank->Hide();
}

void UiFaction::Init(EFactionUnit faction) {
  dbFaction = &CharacterManager::Instance()->GetDBFaction(faction);
  const DB_FactionUnit& look = DataManager::Instance()->dbCharacter().GetDbFaction(faction);
  UIExtention::SetText(txtName, look.name, StateCapText::AllCap);
  UIExtention::SetSprite(imgEmblem, look.icon);
  imgBanner->setColor(dbFaction->color);
  RefreshUI();
}

void UiFaction::RefreshUI() {
  if (!dbFaction) return;
  initSlotFaction();
  initSkill();
}

// The record says which slots are open, not the stars: a merge takes stars away, but closes no slot.
void UiFaction::initSlotFaction() {
  const auto hub = DataManager::Instance();
  const DataFaction* const record = CharacterManager::Instance()->GetDataFaction(dbFaction->type);
  const std::vector<DB_FactionStats>& stats = dbFaction->stats;
  MasterHelper::InitListObj(stats.size(), slotPf, listSlot, holdSlot, [&](SlotFactionContainer& line, std::size_t i) {
    const bool isLock = !record || i >= record->slot.size();
    // A locked slot is given the empty id without touching the record, which may be null or too
    // short.
    const DataTypeResource placed{RES_type::Char_Player, isLock ? CharacterManager::EmptySlot : record->slot[i]};
    // Null for an empty slot and also for a tank that the player doesn't own, so both are drawn as
    // empty.
    const DataUnit* const unit = hub->IsOwned(placed) ? hub->GetOwned(placed).get() : nullptr;
    line.object().show();
    line.Init(stats[i], dbFaction->desStats, unit, isLock);
    // The lines grow with the stats but the pedestals are fixed in the page, so there may be fewer
    // of them.
    if (i < slot.size()) slot[i]->Init(*dbFaction, i, unit, isLock);
  });
}

void UiFaction::initSkill() {
  const int totalStar = CharacterManager::Instance()->GetTotalStarFaction(dbFaction->type);
  const int level = dbFaction->GetLevelFaction(totalStar);
  std::vector<std::string> amounts;
  for (const HiddenStatsRef& effect : dbFaction->GetArrSkillFaction(level)) {
    // Fractions become percentages here, 0.15 giving 15; any percent sign has to come from the
    // skill's text.
    const float amount = effect->isPercent ? effect->amount * 100 : effect->amount;
    amounts.push_back(WithDecimals(engine::format("{0}", MasterHelper::Round(amount, 2))));
  }
  UIExtention::SetSprite(imgSkill, dbFaction->IconSkill());
  UIExtention::SetText(txtSkillName, dbFaction->skillName);
  UIExtention::SetText(txtSkillDesCD, dbFaction->skillDesCD);
  const std::vector<engine::FormatValue> arguments(amounts.begin(), amounts.end());
  txtSkillDes->setText(
      MutilLanguage::getStringWithKey2(dbFaction->skillDes, StateCapText::None, FormatText::F_String, arguments));
  txtSkillLevel->setText(std::to_string(level));
  objLockSkill->setActive(level == 0);

  // The entry at the current level is the goal of the next one. With goals 10, 20 and 30, level 1
  // and 15 stars, the bar shows 15 against 20. Level 3 has no entry, so it counts as the highest
  // and the bar is full.
  if (!engine::hasIndex(dbFaction->requireLevel, level)) {
    UIExtention::SetText(txtSkillProgress, "faction_max_level");
    return imgSkillProgress->setFill(1);
  }
  const int next = engine::at(dbFaction->requireLevel, level);
  txtSkillProgress->setText(Reached(totalStar, next));
  imgSkillProgress->setFill(ShareOf(totalStar, next));
}

void UiFaction::OnClickPlus(std::size_t slotIdx) {
  const DataFaction* const record = dbFaction ? CharacterManager::Instance()->GetDataFaction(dbFaction->type) : nullptr;
  // The popup reads the slot with at(). That holds because btnPlus is shown only for slots that
  // the record contains.
  if (record) popupSelectTank->Show(*record, slotIdx);
}
