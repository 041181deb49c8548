/*
 * Lists the best players with their place, elo and the power of their formation. The list keeps a
 * copy of the stored ranking, and its ReusedList asks ProvideData for a player whenever a row is
 * to be filled. ReinitData opens the list afresh, while Refresh only renews the content of a list
 * that has been shown before. A row keeps its player so that a tap can open his card.
 */
#include "screens/commander/RankingListCommander.h"

#include "commander/Formation.h"
#include "data/DataManager.h"
#include "data/modes/CommanderDataManager.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/interface/ReusedList.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "screens/commander/CommanderPlate.h"
#include "screens/guild/UiUserInfo.h"
#include "widgets/shell/UITop.h"

DESCRIBE(RankItem, engine::Component, ranking, rankingIcon, rankingIconList, plate, txtPower, ownMark, btnInfo)
DESCRIBE(RankingListCommander, engine::Component)

void RankItem::onCreated() {
  BindClick(btnInfo, this, [this] { OpenCard(); });
}

void RankItem::Init(const std::shared_ptr<DataUser>& dataUser, int idx) {
  if (!dataUser) return;
  shown = dataUser;
  shown->InitData();
  // The index counts from 0. With three pictures, index 2 still gets a medal, and index 3 shows
  // just the number 4.
  const bool hasMedal = engine::hasIndex(rankingIconList, idx);
  rankingIcon->switchOn(hasMedal);
  if (hasMedal) UIExtention::SetSprite(rankingIcon, engine::at(rankingIconList, idx));
  ranking->setText(std::to_string(idx + 1));
  plate->Show(*shown, shown->eloPvP);
  ownMark->setActive(shown->userId == DataManager::Instance()->GetMyInfo().userId);

  std::int64_t power = 0;
  for (const DataUnitRef& tank : Formation::TanksOf(*shown)) power += DataManager::GetPower(*shown, *tank);
  // A player without a formation gets an empty text and not a power of 0.
  txtPower->setText(shown->FormationPvP && !shown->FormationPvP->empty() ? UITop::ConvertMoneyToString(power) : "");
}

void RankItem::OpenCard() const {
  UIManager::Instance()->ShowUI<UiUserInfo>(UIName::UserInfo)->Init(shown, nullptr);
}

void RankingListCommander::ReinitData() {
  // The player's own rank must be updated before the copy is taken, or the list could show the
  // ranking as it was.
  CommanderDataManager::Current().UpdatePlayerRank();
  dataUsers = CommanderDataManager::Data().cachedTopPlayer;
  object().get<engine::ReusedList>()->show(Count(), std::bind_front(&RankingListCommander::ProvideData, this));
}

void RankingListCommander::Refresh() {
  dataUsers = CommanderDataManager::Data().cachedTopPlayer;
  object().get<engine::ReusedList>()->refresh(Count());
}

int RankingListCommander::Count() const {
  // Of 250 players the first 200 are listed, and of 50 all of them.
  return std::min(engine::countOf(dataUsers), Longest);
}

void RankingListCommander::ProvideData(engine::Object& row, int idx) const {
  row.get<RankItem>()->Init(engine::at(dataUsers, idx), idx);
}
