/*
 * Lists the factions as cards and leads from a card to its hall. Setup builds the lines of each
 * card and binds its button once, as they depend only on the faction's fixed stats. Show and
 * RefreshUI then renew nothing but the notification dots.
 */
#include "screens/factions/UiSelectFaction.h"

#include "data/tanks/CharacterManager.h"
#include "engine/interface/Button.h"
#include "framework/MasterHelper.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIManager.h"
#include "screens/factions/SlotFactionContainer.h"
#include "screens/factions/UiFaction.h"

DESCRIBE(SelectFactionContainer, void, factionType, btnView, holdStats, noti)
DESCRIBE(UiSelectFaction, UIBase, factions, statsf)

void SelectFactionContainer::InitStats(const engine::Ref<SlotFactionContainer>& line) {
  const std::vector<DB_FactionStats>& slots = CharacterManager::Instance()->GetDBFaction(factionType).stats;
  // The card keeps its rows in listStats, all made from the one original that the page shares
  // among its cards.
  MasterHelper::InitListObj(slots.size(), line, listStats, holdStats, [&](SlotFactionContainer& row, std::size_t i) {
    row.object().show();
    row.InitName(slots[i]);
  });
}

void SelectFactionContainer::InitNoti() const {
  noti->setActive(CharacterManager::Instance()->HasNotiFaction(factionType));
}

void UiSelectFaction::Setup() {
  UIBase::Setup();
  for (SelectFactionContainer& card : factions) {
    card.InitStats(statsf);
    // The faction is captured by value, so the click doesn't depend on the card.
    BindClick(card.btnView, this, [faction = card.factionType] { OnClickViewFaction(faction); });
  }
}

void UiSelectFaction::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  RefreshUI();
}

void UiSelectFaction::RefreshUI() {
  for (const SelectFactionContainer& card : factions) card.InitNoti();
}

void UiSelectFaction::OnClickViewFaction(EFactionUnit faction) {
  // The hall is shown first and given its faction after, as its own Show draws no faction.
  UIManager::Instance()->ShowUI<UiFaction>(UIName::Faction)->Init(faction);
}
