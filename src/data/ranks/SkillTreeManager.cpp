/*
 * Tracks the player's place on the skill path with two numbers, curIdx for the node and curState
 * for the stages done in it, and derives the bonuses from them. Unlocked turns such a place into a
 * flat list of effects, which GetStats applies to a tank's stats and GetHiddenStats merges into a
 * shorter list. The record is loaded before the callbacks are registered, because they work on it.
 * Methods that change it save it at once.
 */
#include "data/ranks/SkillTreeManager.h"

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/ranks/MilitaryManager.h"
#include "data/tanks/PowerToast.h"
#include "engine/At.h"
#include "engine/Text.h"
#include "framework/NotiEventDispatcher.h"
#include "framework/store/LoadOrNew.h"
#include "records/saved/DataUser.h"

DESCRIBE(DB_SkillTreeStats, void, name, id, iconActive, iconDeactive, price, typePrice, stats)
DESCRIBE(DB_SkillTree, void, require, stats)
DESCRIBE(Db_BuyCystalBlue, void, icon, typeValue, limitAdsDaily, valueAds, value, typePrice, price)
DESCRIBE(SkillTreeManager, engine::Component, _dbSkillTree, dbBuyCystalBlue)

namespace {
constexpr char FILE_DATA_SKILL_TREE[] = "sdfa_skil_rett.cicv";
constexpr int LevelOfOpening = 7;

// The first value in the text of an effect is its amount, if it has one.
void ShowAmount(HiddenStats& effect) {
  if (effect.valueDes.empty() || effect.amount == 0) return;
  // A percentage is held as a fraction, so 0.125 is shown as 12.5%, while a plain amount of 3 is
  // shown as 3.
  effect.valueDes[0] =
      effect.isPercent ? engine::format("{0:0.##}%", effect.amount * 100) : engine::format("{0:0.##}", effect.amount);
}
}

void SkillTreeManager::onCreated() {
  Singleton::onCreated();
  LoadDataSkillTree();
  GameManager::OnNewDay->add(this, &SkillTreeManager::OnNewDay);
  GameManager::OnSyncData->add(this, &SkillTreeManager::OnSynchData);
  NotiEventDispatcher::Instance().RegisterCallback(ENotiEvent::Noti_SkillTree, [this] { return HasNotiSkillTree(); });
}

void SkillTreeManager::onDestroyed() {
  // The callback holds a bare pointer to this object, so it must not stay registered after the
  // object is gone.
  NotiEventDispatcher::Instance().RemoveCallBack(ENotiEvent::Noti_SkillTree);
}

bool SkillTreeManager::IsActiveSkillTree() {
  // Level 7 itself isn't enough; the tree opens at level 8.
  return DataManager::Instance()->DbCampain->Level > LevelOfOpening;
}

bool SkillTreeManager::HasNotiSkillTree() const {
  const auto node = static_cast<std::size_t>(data->curIdx);
  // Once the path is finished, curIdx equals the number of nodes, and there is no next stage to
  // announce.
  if (!IsActiveSkillTree() || node >= _dbSkillTree.size()) return false;
  const DB_SkillTreeStats& next = engine::at(_dbSkillTree[node].stats, data->curState);
  return DataManager::Instance()->GetRes(next.typePrice) >= next.price &&
         MilitaryManager::CompareRank(MilitaryManager::Instance()->GetCurRank(), _dbSkillTree[node].require);
}

void SkillTreeManager::UnlockSkillTree() {
  // The stages are counted for the current node, before curIdx can move on. The path must not be
  // finished yet, or there is no node to count.
  const auto stages = engine::at(_dbSkillTree, data->curIdx).stats.size();
  WithPowerToast([&] {
    // In a node of 3 stages, curState goes from 0 to 1 and 2; the third unlock makes it 3, which
    // becomes stage 0 of the next node.
    if (++data->curState >= static_cast<int>(stages)) {
      ++data->curIdx;
      data->curState = 0;
    }
    SaveDataSkillTree();
  });
}

HiddenStatsList SkillTreeManager::Unlocked(const DataSkillTree& tree) const {
  HiddenStatsList unlocked;
  // Nodes before curIdx count in full, and the one at curIdx with its first curState stages. With
  // curIdx 2 and curState 1, that is all of nodes 0 and 1 and one stage of node 2. On a finished
  // path the size of the table ends the loop.
  for (int node = 0; node < engine::countOf(_dbSkillTree) && node <= tree.curIdx; ++node) {
    const auto& stages = engine::at(_dbSkillTree, node).stats;
    const int count = engine::countOf(stages);
    const int done = node < tree.curIdx ? count : std::clamp(tree.curState, 0, count);  // it may be another player's
    // A span's first needs a count no greater than its size, which the clamp above ensures.
    for (const DB_SkillTreeStats& stage : std::span(stages).first(static_cast<std::size_t>(done))) {
      unlocked.insert(unlocked.end(), stage.stats.begin(), stage.stats.end());
    }
  }
  return unlocked;
}

void SkillTreeManager::GetStats(Stats& statsUnit, const Stats& baseStatsUnit, const DataSkillTree* tree) const {
  if (!tree) return;
  for (const HiddenStatsRef& effect : Unlocked(*tree)) ConfigStats::AddHiddenStats(statsUnit, baseStatsUnit, effect);
}

HiddenStatsList SkillTreeManager::GetHiddenStats(const DataSkillTree* tree) const {
  std::vector<std::shared_ptr<HiddenStats>> merged;
  for (const HiddenStatsRef& effect : Unlocked(tree ? *tree : *data)) {
    const auto like = std::ranges::find_if(
        merged, [&](const auto& other) { return HiddenStats::CompareSameHiddenStats(*other, *effect); });
    if (like == merged.end()) {
      // A copy, because later amounts are added to it. The effects in the list are shared with the
      // table, which has to keep its own amounts.
      merged.push_back(std::make_shared<HiddenStats>(*effect));
    } else {
      (*like)->amount += effect->amount;
      // The text is rewritten only after a merge; an effect that occurs once keeps the text of the
      // table.
      ShowAmount(**like);
    }
  }
  return {merged.begin(), merged.end()};
}

int SkillTreeManager::GetCountAdsBuyCrystalBlue(int index) const {
  return ValueOf(data->listCountDailyAdsCystalBlue, index);
}

void SkillTreeManager::SetCountAdsBuyCrystalBlue(int index, std::uint8_t value, bool isAdd) {
  std::uint8_t& count = ValueIn(data->listCountDailyAdsCystalBlue, index);
  // Starting from 2, a value of 1 gives 3 with isAdd and 1 without it.
  count = static_cast<std::uint8_t>(isAdd ? count + value : value);
  SaveDataSkillTree();
}

void SkillTreeManager::LoadDataSkillTree() {
  data = LoadOrNew<DataSkillTree>(FILE_DATA_SKILL_TREE);
}

void SkillTreeManager::SaveDataSkillTree() const {
  SaveLoadUtil::SaveData(*data, FILE_DATA_SKILL_TREE);
}

void SkillTreeManager::OnNewDay() {
  // Only the daily ad counts are dropped; the place on the path stays.
  data->listCountDailyAdsCystalBlue.clear();
  SaveDataSkillTree();
}

void SkillTreeManager::OnSynchData(DataUser& newData) {
  // The pointer is taken over, not the contents, so this manager and newData share one record from
  // here on.
  data = newData.SkillTree;
  SaveDataSkillTree();
}
