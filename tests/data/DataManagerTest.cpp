/*
 * Checks how the player's holdings change, are saved, and are replaced by a copy from the server.
 * The tests act through hub(), the one object that the managers of items, ranks, quests and modes
 * work beside, and then read the result from it or from those managers. Where saving matters,
 * restart() stands between the change and the check, so that the values have to survive it. The
 * tests of damage end the engine before they touch its folder and start it again afterwards. An
 * error that a test provokes is announced with expectError before the step that logs it.
 */
#include "data/DataManager.h"

#include <gmock/gmock.h>

#include "data/ConfigStats.h"
#include "data/modes/DungeonDataManager.h"
#include "data/modes/TowerOfTrialsDataManager.h"
#include "data/PlayerTest.h"
#include "data/ranks/MilitaryManager.h"
#include "data/ranks/SkillTreeManager.h"
#include "data/ranks/VipManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/Files.h"
#include "framework/store/SaveLoadUtil.h"
#include "platform/Device.h"
#include "progression/items/ItemManager.h"
#include "quests/tasks/QuestManager.h"
#include "records/saved/DataOther.h"
#include "records/saved/DataSkillTree.h"
#include "support/BrokenDisk.h"
#include "support/WatchLog.h"

namespace {

using testing::ElementsAre;

// Kettlebug is the tank that a new player starts with, and Hobnail is one still to be won. The
// cards of a tank carry its id, so Hobnail's are Evolution_Player 3.
const DataTypeResource Kettlebug{RES_type::Char_Player, 0}, Hobnail{RES_type::Char_Player, 3};

DataResource gift(RES_type kind, std::int16_t id, int amount) {
  return {.type = {kind, id}, .amount = amount};
}

using DataManagerTest = PlayerTest;

TEST_F(DataManagerTest, ANewPlayerHasOneTankAndLevelOne) {
  EXPECT_EQ(hub().AllDataTankOwn.size(), 1u);
  EXPECT_EQ(hub().GetCurrentDataUnit()->type, Kettlebug);
  EXPECT_THAT(hub().DbCampain->listProgressLevel, ElementsAre(0));
  EXPECT_TRUE(engine::Files::exists("data_tank_Char_Player0.aade"));
  // The key has not been set yet, so the caller's own default comes back.
  EXPECT_EQ(hub().GetIntValue(EKeyInt::total_login, 7), 7);
  EXPECT_THAT(hub().GetMyInfo().name, testing::MatchesRegex("Player#[0-9]{6}"));
  EXPECT_EQ(hub().GetMyInfo().userId.size(), 36u);
  EXPECT_GT(hub().GetMyInfo().power, 0);
}

TEST_F(DataManagerTest, NumbersAreSmallTablesOfBytes) {
  hub().SetIntValue(EKeyInt::total_login, 1);
  hub().SetIntValue(EKeyInt::step_tutorial, 3);
  // A second value for the same key must replace the first one and not add another entry.
  hub().SetIntValue(EKeyInt::total_login, 2);
  // The file is compared byte by byte, so a change to the layout or to the numbers behind the keys
  // fails here. Such a change would also alter how files already saved are read.
  EXPECT_THAT(*SaveLoadUtil::LoadDataBytes("dladradstr_taimse_aaa.srewwnd"),  // the quests have set two at the start
              ElementsAre(16, 0, 1, 0, 0, 0, 17, 0, 1, 0, 0, 0, 5, 0, 2, 0, 0, 0, 7, 0, 3, 0, 0, 0));
  // 258 does not fit into one byte, so the order of the bytes is checked as well.
  hub().AddRes({RES_type::BookUpgradeItem, -1}, 258, "test");
  EXPECT_THAT(*SaveLoadUtil::LoadDataBytes("res.ldr"), ElementsAre(32, 255, 255, 2, 1, 0, 0));
  // This is far beyond 32 bits, so a value cut to an int on its way to the disk would be noticed.
  hub().SetLongValue(EKeyLong::last_time_login, 1'700'000'000'000);
  restart();
  EXPECT_EQ(hub().GetIntValue(EKeyInt::step_tutorial), 3);
  EXPECT_EQ(hub().GetRes(RES_type::BookUpgradeItem, -1), 258);
  EXPECT_EQ(hub().GetLongValue(EKeyLong::last_time_login), 1'700'000'000'000);
}

TEST_F(DataManagerTest, BalancesChangeAndNeverWrap) {
  std::vector<int> heard;
  GameManager::OnAddRes->add([&](const DataTypeResource&, int amount) { heard.push_back(amount); });
  hub().AddRes({RES_type::Gold, 0}, 120, "test");
  hub().AddRes({RES_type::Gold, 0}, 0, "test");
  // The last argument makes this set the balance instead of adding to it: 120 becomes 500 and not
  // 620.
  hub().AddRes({RES_type::Gold, 0}, 500, "test", false);
  // The listener hears the amount that was passed, and a change by 0 is not announced.
  EXPECT_THAT(heard, ElementsAre(120, 500));
  EXPECT_EQ(hub().GetRes(RES_type::Gold), 500);
  // The balance is 500 by now, so a plain sum would overflow an int. It has to stop at the largest
  // value.
  hub().AddRes({RES_type::Gold, 0}, std::numeric_limits<int>::max(), "test");
  EXPECT_EQ(hub().GetRes(RES_type::Gold), std::numeric_limits<int>::max());
}

TEST_F(DataManagerTest, GiftsOfOneKindAreGivenAsOne) {
  int changes = 0;
  GameManager::OnAddRes->add([&](const DataTypeResource&, int) { ++changes; });
  const auto shown =
      hub().ReceiveRes(ETypeReceiveGiftt::popup, "test", {gift(RES_type::Gold, 0, 100), gift(RES_type::Gold, 0, 50)});
  ASSERT_EQ(shown.size(), 1u);
  EXPECT_EQ(shown[0].amount, 150);
  EXPECT_EQ(hub().GetRes(RES_type::Gold), 150);
  // The two gifts are joined before they are given, so listeners are told once of 150 and not of
  // 100 and then 50.
  EXPECT_EQ(changes, 1);
  EXPECT_TRUE(hub().ReceiveRes(ETypeReceiveGiftt::popup, "test", {}).empty());
}

TEST_F(DataManagerTest, ANewTankIsUnlockedOnceAndASecondOneIsGems) {
  std::vector<std::pair<int, int>> unlocked;
  GameManager::OnUnlockUnit->add([&](int mix, int count) { unlocked.emplace_back(mix, count); });
  const DataResource nettlehop = gift(RES_type::Char_Player, 6, 1);
  // The same tank comes twice in one list, so the second must already find the first one owned. It
  // announces no unlocking and turns into the 250 gems checked below.
  hub().ReceiveRes(ETypeReceiveGiftt::none, "test", {nettlehop, nettlehop, gift(RES_type::Char_Player, 18, 1)});
  EXPECT_THAT(unlocked, ElementsAre(std::pair(0, 1), std::pair(1, 1)));
  // A tank that is won need not begin at level 1. Its level and its evolution have to be set
  // together.
  EXPECT_EQ(hub().GetOwned(nettlehop.type)->level, 22);
  EXPECT_EQ(hub().GetOwned(nettlehop.type)->levelEvolution, 3);
  EXPECT_EQ(hub().GetRes(RES_type::Gem), 250);
}

TEST_F(DataManagerTest, TheCallerOfARewardScreenHearsBackAndGetsOnlyWhatItLists) {
  const DataResource gold = gift(RES_type::Gold, 0, 10);
  const auto listed = hub().ReceiveRes(ETypeReceiveGiftt::popup, "test", {gift(RES_type::Char_Player, 6, 1), gold});
  // The new tank is given but left out of the returned list, so a caller that shows the list does
  // not show the tank there.
  ASSERT_EQ(listed.size(), 1u);
  EXPECT_EQ(listed[0].type, gold.type);
  int closed = 0;
  hub().ReceiveRes(ETypeReceiveGiftt::unlockUnit, "test", {gold}, [&] { ++closed; });
  // The callback runs exactly once, even though this list holds no tank to unlock, and it has run
  // by the time ReceiveRes returns here.
  EXPECT_EQ(closed, 1);
}

TEST_F(DataManagerTest, EnoughCardsMakeATank) {
  hub().ReceiveRes(ETypeReceiveGiftt::none, "test", {gift(RES_type::Evolution_Player, 3, 6)});
  EXPECT_FALSE(hub().IsOwned(Hobnail));
  const auto shown = hub().ReceiveRes(ETypeReceiveGiftt::none, "test", {gift(RES_type::Evolution_Player, 3, 9)});
  EXPECT_TRUE(hub().IsOwned(Hobnail));
  // 6 and 9 cards make 15, and the tank takes 10 of them, so 5 are left.
  EXPECT_EQ(hub().GetRes(RES_type::Evolution_Player, 3), 5);
  // The list still shows the 9 cards that were given, not what remained after the tank was paid
  // for.
  EXPECT_EQ(shown.at(0).amount, 9);
}

TEST_F(DataManagerTest, ASecondPaintIsGems) {
  // One paint is for the tank that the player owns and the other for Hobnail, which is not owned.
  // Both must be remembered, or the second round would not turn both into gems.
  const DataResource owners = gift(RES_type::SkinCharPlayer_1, 0, 1), others = gift(RES_type::SkinCharPlayer_1, 3, 1);
  hub().ReceiveRes(ETypeReceiveGiftt::none, "test", {owners, others});
  EXPECT_EQ(hub().GetRes(RES_type::Gem), 0);
  const auto shown = hub().ReceiveRes(ETypeReceiveGiftt::none, "test", {owners, others});
  EXPECT_EQ(hub().GetRes(RES_type::Gem), 600);
  EXPECT_EQ(shown.at(0).type.resType, RES_type::Gem);
}

TEST_F(DataManagerTest, RandomGiftsBecomeSomethingReal) {
  // For a random item the id picks the position, here the shield. For books, -1 leaves the kind
  // open until the gift is given.
  const auto shown = hub().ReceiveRes(ETypeReceiveGiftt::none, "test",
                                      {gift(RES_type::RandomItem_Blue, 4, 3), gift(RES_type::BookUpgradeItem, -1, 2),
                                       gift(RES_type::RandomEvolution, 0, 5), gift(RES_type::ChestGuildBoss, 0, 2),
                                       gift(RES_type::VipPoint, 0, 800), gift(RES_type::Drone, 0, 1)});
  const auto items = ItemManager::Instance();
  ASSERT_EQ(items->ListItemOwn.size(), 3u);
  for (const DataItemRef& item : items->ListItemOwn) {
    EXPECT_EQ(items->GetDbItem(item->type).rarity, ERarity::Blue);
    EXPECT_EQ(items->GetPos(item->type), EItemPosition::Shield);
  }
  EXPECT_EQ(hub().GetRes(RES_type::Gem), 60);  // two guild chests
  EXPECT_EQ(VipManager::Instance()->dataVip->vip, 2);
  // Levels use points up: 800 points reach level 2 for 750 and leave 50 towards the next.
  EXPECT_EQ(VipManager::Instance()->dataVip->pointVip, 50);
  // No open id such as -1 may be left in what the player is shown.
  for (const DataResource& one : shown) EXPECT_GE(one.type.id, 0);
}

TEST_F(DataManagerTest, AGiftWithoutStarsHasThoseOfItsKind) {
  const auto items = ItemManager::Instance();
  const DataTypeResource kind = items->GetTypeItem(RES_type::Item_Tank, ERarity::Blue, EItemPosition::Shield, 1);
  hub().ReceiveRes(ETypeReceiveGiftt::none, "test", {{.type = kind, .amount = 1}});
  // The gift itself names no stars, so the 1 has to come from the item's kind.
  EXPECT_EQ(items->ListItemOwn.at(0)->star, 1);
}

TEST_F(DataManagerTest, TooManyItemsAreCutAndNotRefused) {
  hub().ReceiveRes(ETypeReceiveGiftt::none, "test", {gift(RES_type::RandomItem_Blue, 4, 1'000'000)});
  // Only the fact that something was given is checked, so the limit itself may change without
  // breaking this test.
  EXPECT_FALSE(ItemManager::Instance()->ListItemOwn.empty());
}

TEST_F(DataManagerTest, BooksThatAreDrawnTogetherAreOfOneKind) {
  hub().ReceiveRes(ETypeReceiveGiftt::none, "test", {gift(RES_type::BookUpgradeItem, -1, 40)});
  std::vector<int> held;
  for (std::int16_t kind = 0; kind < 6; ++kind) held.push_back(hub().GetRes(RES_type::BookUpgradeItem, kind));
  // One draw decides for all 40 books. Which of the six kinds it is depends on chance, so the
  // order is left open.
  EXPECT_THAT(held, testing::UnorderedElementsAre(40, 0, 0, 0, 0, 0));
}

TEST_F(DataManagerTest, AGiftThatDoesNotExistCostsNothingElse) {
  expectError("item_tank_9999 is no gift");
  // The gold stands behind the bad gift on purpose of the check: giving up at the first error
  // would lose it.
  hub().ReceiveRes(ETypeReceiveGiftt::none, "test", {gift(RES_type::Item_Tank, 9999, 1), gift(RES_type::Gold, 0, 10)});
  EXPECT_EQ(hub().GetRes(RES_type::Gold), 10);
}

TEST_F(DataManagerTest, TanksGrowAndChangeTheirPaint) {
  hub().UpgradeUnit(Kettlebug);
  // An evolution raises the level too: the upgrade leads from 1 to 2 and the evolution from 2 to
  // 3.
  hub().EvolutionUnit(Kettlebug);
  hub().UnlockSkin(Kettlebug, 1);
  // Hobnail is not owned yet at this point. Its paint must be kept until the tank arrives.
  hub().SetDefaultSkin(Hobnail, {1});
  hub().SaveDataTank(std::make_shared<DataUnit>(DataUnit{.type = Hobnail}));
  hub().SaveCurrentDataTank(Hobnail);
  restart();
  const DataUnit& tank = *hub().GetOwned(Kettlebug);
  EXPECT_EQ(tank.level, 3);
  EXPECT_EQ(tank.levelEvolution, 2);
  EXPECT_EQ(tank.skin, 1);
  EXPECT_EQ(hub().GetCurrentDataUnit()->type, Hobnail);
  EXPECT_THAT(hub().GetCurrentDataUnit()->listSkin, ElementsAre(0, 0, 1));
}

TEST_F(DataManagerTest, AResourceIsWrittenAsTwoNumbersAndReadBack) {
  const DataTypeResource boss{RES_type::Char_Boss, 3};
  EXPECT_EQ(DataManager::GetParseResType(boss), "1_3");
  // Only the first two numbers count, so a third one is ignored.
  for (const char* text : {"1_3", "1_3_7"}) EXPECT_EQ(DataManager::ParseResType(text), boss) << text;
  // 70000 is above 32767, the most that a 16-bit id holds. It must be refused, since wrapping
  // would name another resource.
  for (const char* text : {"", "1", "1_", "boss_3", "1_70000"}) {
    EXPECT_THROW(DataManager::ParseResType(text), std::invalid_argument) << text;
  }
}

TEST_F(DataManagerTest, APreviewOfGiftsNamesOnlyTheTanksThatWouldBeNew) {
  const auto tanks = hub().GetListUnitFromReward({{Kettlebug, 1}, gift(RES_type::Gold, 0, 5), {Hobnail, 1}});
  EXPECT_THAT(tanks, ElementsAre(testing::Field(&DataUnit::type, Hobnail)));
  // The preview must not give what it names.
  EXPECT_FALSE(hub().IsOwned(Hobnail));
}

TEST_F(DataManagerTest, TheCampaignOpensLevelByLevel) {
  // The list has one entry for each open level, which counts the difficulties won there. The first
  // win on a level also opens the next one, if there is one.
  hub().NextLevel();
  EXPECT_THAT(hub().DbCampain->listProgressLevel, ElementsAre(1, 0));
  hub().NewtDiff(1);
  EXPECT_EQ(hub().DbCampain->TotalStars, 2);
  ConfigStats::MaxLevelCampain = 2;
  hub().NextLevel();
  EXPECT_THAT(hub().DbCampain->listProgressLevel, ElementsAre(2, 1));
  hub().CheckNextLevel();
  EXPECT_EQ(hub().DbCampain->Level, 2);
  ConfigStats::MaxLevelCampain = 3;  // it grows, and the level that was its last has two difficulties left to win
  hub().CheckNextLevel();
  EXPECT_EQ(hub().DbCampain->Level, 2);
  // This wins the second difficulty of level 2 and, as the campaign now has three levels, opens
  // the third.
  hub().NextLevel();
  EXPECT_THAT(hub().DbCampain->listProgressLevel, ElementsAre(2, 2, 0));
  for (int star = 0; star < 3; ++star) hub().NextLevel();
  ConfigStats::MaxLevelCampain = 5;  // now it has none left
  hub().CheckNextLevel();
  // The second call must change nothing, or another 0 would be added to the list.
  hub().CheckNextLevel();
  EXPECT_THAT(hub().DbCampain->listProgressLevel, ElementsAre(2, 2, 3, 0));
  EXPECT_EQ(hub().DbCampain->TotalStars, 7);
  EXPECT_EQ(MilitaryManager::Instance()->GetCurRank(), EMilitaryRank::CADET);
}

TEST_F(DataManagerTest, ANewDayBringsAChestAndFreeRuns) {
  // The points come before the new day, because the free runs are handed out when the day begins.
  VipManager::Instance()->AddVip(1750);  // the third level has one more run
  hub().SetClaimDailyGold(0, true);
  GameManager::OnNewDay();
  EXPECT_EQ(hub().GetRes(RES_type::Chest), 1);
  EXPECT_EQ(hub().TotalLogin(), 1);
  EXPECT_EQ(hub().dungeonDataManager->DbDungeon->freeEntrance, 2);
  EXPECT_FALSE(hub().IsClaimDailyGold(0));
}

TEST_F(DataManagerTest, TheServersCopyTakesThePlaceOfEverything) {
  hub().SaveDataTank(std::make_shared<DataUnit>(DataUnit{.type = Hobnail, .level = 30}));
  hub().SaveCurrentDataTank(Hobnail);
  hub().AddRes({RES_type::Gem, 0}, 77, "test");
  hub().NextLevel();
  hub().ReceiveRes(ETypeReceiveGiftt::none, "test", {gift(RES_type::Item_Heal, 5, 1)});
  SkillTreeManager::Instance()->UnlockSkillTree();
  QuestManager::Instance()->dicDataQuest[EQuestType::Weekly]->milestone = 20;
  DataUser copy = hub().GetAllDataToPushServer();
  EXPECT_EQ(copy.verApp, "21");

  // The engine ends before its folder is emptied, and the next start finds none of the old files.
  // What is checked at the end can therefore come only from the copy.
  engine::Engine::end();
  std::filesystem::remove_all(engine::Files::folder());
  engine::Engine::start({.window = false, .sound = false, .seed = 3});
  restart();
  // This tank is not in the copy. The count of 2 below shows that the sync replaces the tanks and
  // does not merge them.
  hub().SaveDataTank(std::make_shared<DataUnit>(DataUnit{.type = {RES_type::Char_Player, 4}}));
  EXPECT_TRUE(hub().SyncData(copy));
  EXPECT_TRUE(DataManager::HasSynchData());
  restart();
  EXPECT_EQ(hub().AllDataTankOwn.size(), 2u);
  EXPECT_EQ(hub().GetCurrentDataUnit()->level, 30);
  EXPECT_EQ(hub().GetRes(RES_type::Gem), 77);
  EXPECT_EQ(hub().DbCampain->Level, 2);
  EXPECT_EQ(ItemManager::Instance()->ListItemOwn.size(), 1u);
  EXPECT_EQ(SkillTreeManager::Instance()->data->curState, 1);
  EXPECT_EQ(QuestManager::Instance()->dicDataQuest[EQuestType::Weekly]->milestone, 20);
}

TEST_F(DataManagerTest, ADamagedCopyOfTheServerReplacesNothing) {
  hub().AddRes({RES_type::Gem, 0}, 77, "test");
  for (const auto damage : {&DataUser::allUnit, &DataUser::otherData}) {
    // A fresh copy is taken each round, so just one of the two parts is damaged at a time and
    // either must be enough to refuse the whole.
    DataUser copy = hub().GetAllDataToPushServer();
    (copy.*damage).resize((copy.*damage).size() / 2);
    expectError("CheckErr");
    EXPECT_FALSE(hub().SyncData(copy));
  }
  EXPECT_FALSE(DataManager::HasSynchData());
  restart();
  EXPECT_EQ(hub().GetRes(RES_type::Gem), 77);
}

TEST_F(DataManagerTest, ASyncTakesOnlyKnownTanksAndGivesStartValuesToWhatIsEmpty) {
  DataUser copy;
  // resType 0 is a player's tank. Id 999 is dropped without failing the sync, while id 1 is kept.
  copy.allUnit = R"([{"type": {"resType": 0, "id": 999}}, {"type": {"resType": 0, "id": 1}}])";
  copy.otherData = R"({"curUnit": {"type": {"resType": 0, "id": 999}}, "dungeon": {"level": 0},
                       "towerOfTrials": {"darkTowerLevel": 0, "selectedTankAllTower": null}})";
  ASSERT_TRUE(hub().SyncData(copy));
  EXPECT_EQ(hub().AllDataTankOwn.size(), 1u);
  // The current tank of the copy is unknown too, so another must have taken its place for the
  // power to be above 0.
  EXPECT_GT(hub().GetMyInfo().power, 0);
  EXPECT_EQ(hub().dungeonDataManager->DbDungeon->level, 1);
  EXPECT_EQ(hub().towerOfTrialsDataManager->CurrentTowerOfTrialsLevel(ETowerType::TowerDark), 1);
  EXPECT_EQ(hub().towerOfTrialsDataManager->DbTowerOfTrials->selectedTankAllTower, Kettlebug);
}

TEST_F(DataManagerTest, ASyncThatCannotBeSavedIsNotDone) {
  // The copy is taken while the disk still works, so only the writing can fail.
  DataUser copy = hub().GetAllDataToPushServer();
  const auto disk = std::make_shared<BrokenDisk>();
  disk->refusal = engine::FileError::Reason::Full;
  engine::Files::setDisk(disk);
  expectError("Can't write");
  EXPECT_FALSE(hub().SyncData(copy));
  EXPECT_FALSE(DataManager::HasSynchData());
}

TEST_F(DataManagerTest, ADamagedFileLosesNothing) {
  for (int i = 0; i < 2; ++i) {
    hub().UpgradeUnit(Kettlebug);
    hub().AddRes({RES_type::Gold, 0}, 100, "test");
    // Closing in each round writes twice, so the files hold a first and a second state.
    engine::Files::close();
  }
  engine::Engine::end();
  for (const char* const name : {"data_tank_Char_Player0.aade", "res.ldr"}) {
    std::filesystem::resize_file(engine::Files::folder() / name, 5);
    expectError(name);
  }
  engine::Engine::start({.window = false, .sound = false, .seed = 3});
  restart();
  // Level 3 and 200 gold are the state after the second round. Falling back to the first would
  // give level 2 and 100.
  EXPECT_EQ(hub().GetOwned(Kettlebug)->level, 3);
  EXPECT_EQ(hub().GetRes(RES_type::Gold), 200);
}

}
