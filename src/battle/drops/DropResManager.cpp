/*
 * Lays out one lot for each expected kill when Init starts a battle; DropRes then takes the front
 * lot and hands it to SpawnDropRes. That books the amounts at once, and a routine launches the
 * pieces one after another. A flying icon sits in listActive and goes back to poolIcon on arrival,
 * when its counter on the display rises. So the totals run ahead of what the player sees, and Init
 * has to come before the kills.
 */
#include "battle/drops/DropResManager.h"

#include "battle/drops/DropRes.h"
#include "battle/drops/IDropResourceUI.h"
#include "battle/drops/ModeDrops.h"
#include "battle/levels/LevelManager.h"
#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/GiftReceiver.h"
#include "engine/At.h"
#include "engine/drawing/Picture.h"
#include "engine/Numbers.h"
#include "engine/Random.h"
#include "framework/DetectQuality.h"
#include "framework/ui/UIBase.h"
#include "quests/events/EventManager.h"

DESCRIBE(DropResManager, engine::Component, iconDrop, holdAllIcon)

namespace {

constexpr DataTypeResource Gold{RES_type::Gold, 0};

engine::Random& chance() {
  return engine::Random::shared();
}

}

void DropResManager::onCreated() {
  Singleton::onCreated();
  const auto device = engine::World::find<DetectQuality>();
  if (!device) return;
  SetMaxSpawnGold(device->GetMaxSpawnDropGold());
  // The limit is read above for the quality known so far, and again here whenever detection
  // reports one.
  device->OnDetected.add(this, [this, device](EQuality) { SetMaxSpawnGold(device->GetMaxSpawnDropGold()); });
}

// ---- A battle begins

void DropResManager::Init(int totalDrop) {
  // Goes before the refill, so that icons which come back from the last battle count towards the
  // pool's size.
  RemoveAll();
  // A fill that still runs from the last start would otherwise work beside the new one.
  fillIconPool.stop();
  fillIconPool = start(IE_FillIconPool());
  dropRateGold = 1;
  goldRest = 0;
  listDrop.assign(static_cast<std::size_t>(std::max(0, totalDrop)), {});
  dicDropResValue.clear();
  dropResourceUI = LevelManager::Instance()->display.as<IDropResourceUI>();

  std::vector<DataTypeResource> shown;
  const GameMode mode = GameManager::Instance()->gameMode;
  if (mode == GameMode::Campain) {
    shown = {Gold};
    InitDataDropGold();
    if (const auto events = EventManager::Instance()) {
      const auto items = events->GetItemDropInGame(mode);
      InitEventDrop(items);
      for (const DataResource& item : items) shown.push_back(item.type);
    }
  } else if (mode == GameMode::SecretTreasure) {
    shown = {Gold};
    DropResourceSecretTreasure::InitDataDropGold(listDrop);
  } else if (mode == GameMode::Dungeon) {
    shown = {Gold};  // from the purses in its crates
  }
  // In a mode without a branch above the list is empty, so no counter shows and nothing flies.
  if (dropResourceUI) dropResourceUI->InitDropRes(shown);
}

void DropResManager::RemoveAll() {
  std::erase(poolIcon, nullptr);
  // The list is emptied before the loop, so a change to listActive on the way can't disturb the
  // iteration.
  for (const auto& icon : std::exchange(listActive, {})) {
    if (icon) {
      icon->Stop();
      RemoveIcon(icon);
    }
  }
  droppedDataResourceList.clear();
}

// ---- What each kill will drop

// A fifth of the level's first reward, over all kills but the last one.
void DropResManager::InitDataDropGold() {
  // With one lot there is no kill but the last, and the division below would be by zero.
  if (listDrop.size() < 2) return;
  constexpr float Share = 0.2f, Chance = 80;  // percent
  constexpr int EarlyReward = 200;
  const LevelManager& level = *LevelManager::Instance();
  int reward = EarlyReward;
  // Early levels on Easy keep the fixed reward, as does a level whose rewards hold no gold.
  if (level.Level >= level.MaxLevelDataStart || level.LevelDiff != ELevelDiff::Easy) {
    const auto rewards = ConfigStats::GetRewardWinCampain(level.Level, level.LevelDiff, true);
    const auto gold = std::ranges::find(rewards, RES_type::Gold, [](const auto& one) { return one.type.resType; });
    if (gold != rewards.end()) reward = gold->amount;
  }
  // A reward of 200 gives 40, which is lifted to 100; with 11 kills, each of the first ten is laid
  // out for 10.
  const float all = std::clamp(static_cast<float>(reward) * Share, 100.0f, 5000.0f);
  const int aKill = engine::toInt(all / static_cast<float>(listDrop.size() - 1));
  for (std::size_t i = 0; i + 1 < listDrop.size(); ++i) {
    const bool drops = chance().fraction(0, 100) < Chance;
    const int pieces = chance().whole(3, 6);
    // The share of a kill that drops nothing isn't passed on, so on average about four fifths of
    // the gold is laid out.
    if (drops) AddPieces(listDrop[i], Gold, aKill, pieces);
  }
}

// Lays out the things that a running event collects. The last kill drops none of them.
void DropResManager::InitEventDrop(const std::vector<DataResourceRdAmount>& items) {
  if (listDrop.size() < 2) return;
  for (const DataResourceRdAmount& item : items) {
    int left = chance().within(item.minAmount, item.maxAmount);
    // Ends when the amount is used up or the kills run out; what is left then is not dropped. The
    // last count may overshoot: with 1 left and a count of 2, two pieces fall and left becomes -1.
    for (std::size_t i = 0; left > 0 && i + 1 < listDrop.size(); ++i) {
      if (chance().fraction(0, 1) >= 0.8f) continue;
      const int count = chance().whole(0, 3);
      left -= count;
      // As many pieces as units, so each piece is worth exactly one.
      if (count > 0) AddPieces(listDrop[i], item.type, count, count);
    }
  }
}

// Works on the lots that Init laid out. Each share picks its kill at random, so one kill may get
// several shares and another none.
void DropResManager::DistributeDropResource(int totalEnemyCount, int totalResourceCount, int totalDropCountExpected,
                                            const DataTypeResource& type, bool shouldBossDropResource,
                                            int expectedIconVisualCountPerDrop) {
  const int spared = shouldBossDropResource ? 0 : 1;
  // When this is zero or less the loop doesn't run, and the divisions by it are never reached.
  const int shares = std::min(totalEnemyCount - spared, totalDropCountExpected);
  for (int share = 0; share < shares; ++share) {
    const int kill = chance().whole(0, engine::countOf(listDrop) - spared);
    const float rest = static_cast<float>(totalResourceCount % shares) / static_cast<float>(shares);
    // The remainder is spread by chance: 10 over 4 shares gives each 2, and a third with
    // probability 0.5. The sum is right on average, not exactly.
    const int amount = totalResourceCount / shares + (chance().fraction(0, 1) < rest ? 1 : 0);
    int pieces = chance().whole(expectedIconVisualCountPerDrop - 2, expectedIconVisualCountPerDrop + 1);
    if (pieces < 2) pieces = 1;
    Lot& lot = engine::at(listDrop, kill);
    AddPieces(lot, type, amount, pieces);
    // AddPieces loses what doesn't divide, so the last piece gets it: 7 in 3 pieces becomes 2, 2
    // and 3.
    lot.back().amount += amount % pieces;
  }
}

// ---- A kill

DropResManager::Lot DropResManager::GetDropRes() {
  // More kills than Init was told of simply drop nothing.
  if (listDrop.empty()) return {};
  Lot lot = std::move(listDrop.front());
  listDrop.pop_front();
  return lot;
}

// Lots go by the order of the kills, not by enemy: the last lot falls to whoever dies last.
void DropResManager::DropRes(engine::Vec2 posDrop) {
  SpawnDropRes(GetDropRes(), posDrop);
}

// All pieces are the player's at once, though they fly one by one: the kill may be the one that wins the battle.
void DropResManager::SpawnDropRes(const std::vector<DataResource>& dataResources, engine::Vec2 posDrop) {
  Lot flying;
  for (DataResource piece : dataResources) {
    // Raised before the check for zero: a piece too small for a whole coin is skipped, but its
    // fraction stays in goldRest.
    if (piece.type == Gold) piece.amount = Raised(piece.amount);
    if (piece.type.resType == RES_type::None || piece.amount == 0) continue;
    // Booked even without a counter; the list of collected things and the flight are only for
    // kinds that have one.
    dicDropResValue[DataTypeResource::GetKeyRes(piece.type)] += piece.amount;
    if (!HasCounter(piece)) continue;
    GiftReceiver::addSameGift(droppedDataResourceList, piece);
    flying.push_back(piece);
  }
  // The routine outlives this call, so it takes the lot over by value.
  if (!flying.empty()) start(IE_SpawnIcon(std::move(flying), posDrop));
}

// Carries the fraction from piece to piece. At a rate of 1.25, 1 gold makes 1.25: 1 is paid and
// 0.25 kept; the next 3 make 3.75 + 0.25 = 4.
int DropResManager::Raised(int gold) {
  const float raised = static_cast<float>(gold) * dropRateGold + goldRest;
  const int whole = engine::toInt(raised);
  goldRest = raised - static_cast<float>(whole);
  return whole;
}

engine::Routine DropResManager::IE_SpawnIcon(Lot lot, engine::Vec2 posDrop) {
  for (const DataResource& piece : lot) {
    // Asked again for each piece, as the display may have changed during the waits. Launch relies
    // on it, for it uses dropResourceUI unchecked.
    if (HasCounter(piece)) Launch(piece, DataTypeResource::GetKeyRes(piece.type), posDrop);
    co_await engine::Seconds(0.05f);
  }
}

bool DropResManager::HasCounter(const DataResource& resource) const {
  return dropResourceUI && dropResourceUI->CounterOf(DataTypeResource::GetKeyRes(resource.type));
}

// The counter rises when the piece arrives, or at once when there is none to fly.
void DropResManager::Launch(const DataResource& resource, const std::string& key, engine::Vec2 posDrop) {
  const auto counter = dropResourceUI->CounterOf(key);
  const auto icon = GetIcon();
  if (!icon) return dropResourceUI->UpdateTextDrop(key, resource.amount);
  listActive.push_back(icon);
  // Runs after this call has returned, so it holds copies of the icon, key and amount. It only
  // updates the display; the amount was booked in SpawnDropRes.
  const auto arrive = [this, icon, key, amount = resource.amount] {
    std::erase(listActive, icon);
    if (dropResourceUI && dropResourceUI->CounterOf(key)) dropResourceUI->UpdateTextDrop(key, amount);
    RemoveIcon(icon);
  };
  const auto picture = engine::Picture::load(DataManager::Instance()->GetSprite(resource.type));
  const bool isTreasure = resource.type == Gold && GameManager::Instance()->gameMode == GameMode::SecretTreasure;
  // Without a counter there is no target to fly to, so the test for it must stay ahead of the
  // dereference below.
  if (!counter || isTreasure || ConfigStats::Instance()->TypeSpawnItem == 1) {
    icon->InitWithPhysics(posDrop, picture, arrive);
  } else {
    icon->Init(posDrop, picture, *counter, arrive);
  }
}

// The gold since the last Init, with that of pieces still in the air; 0 if none fell.
int DropResManager::GetDropGold() const {
  const auto gold = dicDropResValue.find(DataTypeResource::GetKeyRes(Gold));
  return gold == dicDropResValue.end() ? 0 : gold->second;
}

// ---- Pieces

engine::Routine DropResManager::IE_FillIconPool() {
  // The limit is read anew each round, so a change by the device's quality takes effect while the
  // pool fills. One icon each half second spreads the cost of creating them.
  while (poolIcon.size() < static_cast<std::size_t>(std::min(maxSpawnGold, 10))) {
    poolIcon.push_back(engine::instantiate<::DropRes>(iconDrop, holdAllIcon.get()));
    co_await engine::Seconds(0.5f);
  }
}

// The limit holds back only new icons; a pooled one is handed out regardless. A null entry in the
// pool is dropped and a new icon made instead. The leading :: is needed because DropRes is also a
// method here.
engine::Ref<::DropRes> DropResManager::GetIcon() {
  if (!poolIcon.empty()) {
    const auto icon = poolIcon.front();
    poolIcon.erase(poolIcon.begin());
    if (icon) return icon;
  }
  if (listActive.size() >= static_cast<std::size_t>(std::max(0, maxSpawnGold))) return nullptr;
  return engine::instantiate<::DropRes>(iconDrop, holdAllIcon.get());
}

// Doesn't touch listActive: the caller must have taken the icon out of it, or it would count as
// flying and idle at once.
void DropResManager::RemoveIcon(const engine::Ref<::DropRes>& icon) {
  icon->object().setParent(holdAllIcon.get());
  poolIcon.push_back(icon);
}
