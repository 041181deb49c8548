#include "driver/ProvingGround.h"

#include "battle/attacks/BaseAttack.h"
#include "battle/bullets/ground/GroundBullet.h"
#include "battle/control/BaseController.h"
#include "battle/levels/LevelManager.h"
#include "battle/units/BaseCharacter.h"
#include "battle/units/BaseDrone.h"
#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "driver/BattlePlayer.h"
#include "driver/Driver.h"
#include "driver/Shortcuts.h"
#include "engine/animation/Skeleton.h"
#include "engine/Numbers.h"
#include "engine/physics/Body.h"
#include "engine/physics/GroundCollider.h"
#include "engine/Random.h"
#include "engine/Time.h"
#include "framework/ui/UIManager.h"
#include "progression/TutorialManager.h"
#include "records/Const.h"

DESCRIBE(ProvingGround, LevelWithTank)

using engine::Time;

namespace {

constexpr int TankLevel = 55;   // at which every skill is open
constexpr float Height = 2.1f;  // of a tank's middle above the road
constexpr int Strength = 100;   // times as much damage and health, so that no difference is cut to whole numbers
constexpr float Minute = 60;
constexpr float Settling = 1.5f;                       // seconds until it stands on its wheels, and can be hurt
constexpr float Pause = Minute / ProvingGround::Hits;  // between two hits
constexpr float FarAway = 100;

// The first and the last quarter of a minute of fire count less and less toward their ends. So it makes no difference
// whether a special that comes every quarter of a minute falls just inside or outside, and hardly any for other skills.
constexpr float TimeOfFire = 45;  // seconds
double weightAfter(double seconds) {
  constexpr double Rise = 15;
  return std::max(0.0, std::min({seconds / Rise, (TimeOfFire - seconds) / Rise, 1.0})) / (TimeOfFire - Rise);
}

// The times at which something happened, as a pace.
struct Beat {
  void tap() {
    if (count++ == 0) first = Time::now();
    last = Time::now();
  }
  double perSecond() const { return count > 1 ? (count - 1) / (last - first) : 0; }

  int count = 0;
  double first = 0, last = 0;
};

// Counts what a tank fires, and is shown it after each frame.
class FireCount {
 public:
  explicit FireCount(const BaseCharacter& tank) : tank_(tank), lastSpecial_(tank.lastTimeSkill) {}

  void look() {
    ++framesSinceSpecial;
    if (tank_.lastTimeSkill != std::exchange(lastSpecial_, tank_.lastTimeSkill)) {
      specials.tap();
      framesSinceSpecial = 1;
    }
    for (const auto& skill : tank_.skillCf) {
      const auto playing = tank_.skeletonAnimation->playing(skill->trackIndex);
      if (playing && playing->name() == skill->animationName && std::exchange(shot_, playing) != playing) shots.tap();
    }
  }

  Beat shots, specials;
  int framesSinceSpecial = 0;

 private:
  const BaseCharacter& tank_;
  float lastSpecial_;
  std::shared_ptr<engine::SkeletonEntry> shot_;  // the animation of the last one
};

// Luck goes by the special, and by the frames since: few specials decide much, and one that an effect lets come earlier
// or later has the same luck.
void seedLuck(int luck, const FireCount& fired) {
  engine::Random::shared().seed(static_cast<std::uint64_t>(luck) << 40 |
                                static_cast<std::uint64_t>(fired.specials.count) << 20 |
                                static_cast<std::uint64_t>(fired.framesSinceSpecial));
}

}

const std::array<std::vector<float>, 4> ProvingGround::Distances{{{10}, {18}, {30}, {18, 24.8f, 31.6f}}};

// ---- Set-up

ProvingGround& ProvingGround::open(Driver& driver, const Outfit& outfit) {
  TutorialManager::Instance()->EndTutCampain();
  LevelManager& levels = *LevelManager::Instance();
  // The display, the pad and the pace are those of the campaign.
  if (!UIManager::Instance()->GetUiActive(UIName::GameplayCampain)) levels.StartLevel(1, ELevelDiff::Easy);
  levels.ClearCurrentLevel();
  driver.frame();

  shortcuts::chooseTank(outfit.tank);
  DataUnit& unit = *DataManager::Instance()->GetCurrentDataUnit();
  unit.level = TankLevel;
  unit.levelEvolution = ConfigStats::ConvertLvToEvolution(TankLevel);
  unit.drones = outfit.drones;
  unit.ListItem.clear();
  for (const DataTypeResource& item : outfit.items)
    unit.ListItem.push_back(std::make_shared<DataItem>(DataItem{.type = item, .level = 1}));

  ProvingGround& ground = engine::World::create("ProvingGround").add<ProvingGround>();
  ground.driver = &driver;
  ground.outfit = outfit;
  levels.currentLevel = &ground;
  levels.TotalEnemyKill = 0;
  ground.InitLevel();
  return ground;
}

void ProvingGround::InitLevel() {
  engine::Random::shared().seed(1);
  engine::Object& road = engine::World::create("Road", &object());
  road.setLayer(Const::Layer_Ground);
  road.tag = Const::Tag_Ground;
  road.add<engine::GroundCollider>().setPoints({{-500, 0}, {2000, 0}});
  layerGround = engine::LayerMask::of(Const::Layer_Ground);
  PointSpawn = &engine::World::create("PointSpawn", &object());
  gameState() = GameState::PLAYING;
  InitPlayer();
  driver->run(Settling);
}

Stats ProvingGround::PlayersStats(const DataUnit& unit) const {
  const Stats base = ConfigStats::GetUnitStats(unit);
  Stats stats = ConfigStats::GetPlayerStats(unit, true);
  for (const HiddenStatsRef& effect : outfit.effects) ConfigStats::AddHiddenStats(stats, base, effect);
  if (!outfit.hitsCritically) stats.critRate = 0;
  stats.damage *= Strength;
  stats.health *= Strength;
  return stats;
}

// The target keeps its place, and death is refused to it.
engine::Ref<BaseCharacter> ProvingGround::PlaceTarget(float distance) {
  constexpr DataTypeResource Tinpot{RES_type::Char_Enemy, 0};
  const auto data = std::make_shared<DataUnit>(DataUnit{.type = Tinpot});
  const engine::Vec2 place{player->object().position().x + distance, Height};
  const auto target = DataManager::SpawnCharacter("Tanks/Tinpot", &object(), place)->get<BaseCharacter>();
  const auto stats = std::make_shared<Stats>(ConfigStats::GetUnitStats(*data));
  stats->health = 30 * player->stats->damage;  // more than a hit can take
  target->Initialized(stats, data, ETeam::Enemy, -1, &target->object().add<BaseController>());
  target->CharacterScale(1);
  target->spawnTime = 0;
  target->ImmortalDuration = std::numeric_limits<float>::infinity();
  target->FreezeMove();
  return target;
}

// ---- Measuring

void ProvingGround::Arm(int weapons) const {
  if (weapons == All) return;
  for (BaseDrone* const escort : object().allBelow<BaseDrone>()) escort->object().hide();
  if (!(weapons & Gun)) player->skillCf.clear();
  if (!(weapons & Special)) player->specialSkillConfig.clear();
  if (weapons & Automatic) return;
  for (const auto& skill : player->autoSkillCf) skill->object().hide();
}

double ProvingGround::ReachOfBlasts() const {
  float furthest = 0;
  for (const Projectile* const bullet : object().allBelow<Projectile>()) {
    const bool bursts = bullet->areaDmg || dynamic_cast<const GroundBullet*>(bullet);
    if (bursts) furthest = std::max(furthest, bullet->explosionRadius + bullet->Infor().extraReach);
  }
  return furthest;
}

double ProvingGround::meanOf(const std::function<double(double)>& gainAfter) {
  double mean = 0;
  for (double second = 0.5; second < TimeOfFire; ++second) mean += gainAfter(second) * weightAfter(second);
  return mean;
}

ProvingGround::Fire ProvingGround::shoot(const std::vector<float>& distances, int weapons) {
  constexpr int Fallen = 10;
  constexpr int LookEvery = 30;  // frames; what is left of a bullet stays longer after its blast
  Arm(weapons);
  std::vector<engine::Ref<BaseCharacter>> targets;
  for (const float distance : distances) targets.push_back(PlaceTarget(distance));

  Fire result;
  const double begin = Time::now();
  BaseCharacter::OnTakeDame().add(this, [&](ETeam team, RES_type, int damage) {
    if (team == ETeam::Enemy) result.damage += damage * weightAfter(Time::now() - begin);
  });
  BattlePlayer gunner;
  gunner.habits.drives = false;
  gunner.habits.looksEvery = 0;  // a steady hand, so that no effect gains or loses by the barrel's swinging
  FireCount fired(*player);
  for (int frame = 0; Time::now() - begin < TimeOfFire; ++frame) {
    if (LevelManager::Instance()->TotalEnemyKill < Fallen) ++LevelManager::Instance()->TotalEnemyKill;
    seedLuck(outfit.luck, fired);
    gunner.play();
    driver->frame();
    if (frame % LookEvery == 0) result.blasts = std::max(result.blasts, ReachOfBlasts());
    for (const auto& target : targets) target->CurrentHealth(target->stats->health);
    fired.look();
  }
  BaseCharacter::OnTakeDame().removeAll(this);
  result.shots = fired.shots.perSecond();
  result.specials = Minute * fired.specials.perSecond();
  return result;
}

ProjectileInfor ProvingGround::HitOf(BaseCharacter& enemy) const {
  constexpr float Share = 1 / 30.0f;  // of a plain tank's health, that it would take without armour
  const auto health = static_cast<float>(ConfigStats::GetUnitStats(*player->Data).health);
  return {.damage = engine::toInt(Share * Strength * health), .accurate = 100, .Owner = &enemy};
}

ProvingGround::Defence ProvingGround::endure() {
  constexpr float Patience = 120;
  Arm(None);
  const auto enemy = PlaceTarget(FarAway);
  enemy->stats->armor = 0;

  Defence result;
  for (const double end = Time::now() + Patience; !hasFallen && Time::now() < end;) {
    const int before = player->CurrentHealth(), enemyBefore = enemy->CurrentHealth();
    ProjectileInfor hit = HitOf(*enemy);
    const auto taken = player->TakeDamage(hit, {}, 0, false);
    const int cost = taken ? taken->DamageDeal : 0;
    result.lost += cost;
    result.borne += hit.damage * (hasFallen && cost > 0 ? static_cast<double>(before) / cost : 1);
    result.thrownBack += enemyBefore - enemy->CurrentHealth();
    driver->run(Pause);
    enemy->CurrentHealth(enemy->stats->health);
  }
  return result;
}

ProvingGround::Siege ProvingGround::withstand() {
  constexpr float Little = 0.09f;  // of its health
  const auto stun = std::make_shared<const HiddenStats>(HiddenStats{.isInGame = true,
                                                                    .isBulletBuff = false,
                                                                    .hiddenType = EHiddenSkill::StunEnemyrate,
                                                                    .conditionRate = 1,
                                                                    .durationUse = Pause / 2});
  Arm(None);
  const auto enemy = PlaceTarget(FarAway);
  driver->run(Minute - Settling - Pause / 2);

  Siege result;
  for (int i = 0; i < Hits; ++i) {
    const int most = player->stats->health, little = engine::toInt(Little * static_cast<float>(most));
    player->SetCurrentHealth(little);
    ProjectileInfor hit = HitOf(*enemy);
    hit.DicHiddenStats[stun->hiddenType] = {stun};
    player->TakeDamage(hit, {}, 0, false);
    const int left = player->CurrentHealth();
    result.spared += left >= little ? 1.0 / Hits : 0;
    result.steady += player->isStun ? 0 : 1.0 / Hits;
    driver->run(Pause);
    result.healed += std::max(0.0, static_cast<double>(player->CurrentHealth() - left) / (most - left));
  }
  return result;
}

float ProvingGround::drive(float seconds) {
  const float from = player->object().position().x;
  player->MoveRight();
  driver->run(seconds);
  return player->object().position().x - from;
}
