#include "battle/attacks/BaseAttack.h"
#include "battle/lane/LevelCommanderBot.h"
#include "commander/LevelCommanderTankInfor.h"
#include "data/ConfigStats.h"
#include "data/tanks/CharacterManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/Random.h"
#include "support/CommanderTest.h"

namespace {

// Each tank drives out of its gate under the lane's own brain, and fights a Kettlebug that stands in the middle, can't
// be beaten and wears it down. The same duel is fought with one skill and without: a skill that works makes it better.
class LaneSkillsTest : public CommanderTest, public testing::WithParamInterface<bool> {
 protected:
  static constexpr int Level = 55, Never = 1'000'000, Seconds = 18;
  static constexpr std::size_t Gun = 0, Special = 1;  // places among a tank's skills; the automatic ones follow
  static constexpr std::int16_t Kettlebug = 0;

  struct Duel {
    double dealt = 0;
    double health = 0;     // added up over all frames, so that to live longer counts too
    double pushed = 0;     // how far from the middle the Kettlebug ends
    float leastTaken = 1;  // the smallest share of a hit that got through
    std::string skill;
  };

  LaneSkillsTest() {
    ConfigStats::Instance()->commanderLevelConfig->commanderTankModifier.clear();
    LevelCommander::Start({.eloPvP = 1000}, 0);
    waitForPlay();
    lane()->object().get<LevelCommanderBot>()->switchOn(false);
    for (const auto& tower : {lane()->allyTower, lane()->enemyTower}) tower->lastTimeAttack = Never;
    scenery = lane()->object().children();
  }

  BaseTank& deploy(bool isAlly, std::int16_t id) {
    lane()->SpawnTank(isAlly, LevelCommanderTankInfor::AtLevel({RES_type::Char_Player, id}, Level), 0);
    BaseTank& tank = *lane()->object().allBelow<BaseTank>().back();
    tank.stats->critRate = 0;
    tank.lastTimeSkill = Never;
    return tank;
  }

  // Leaves the tank only this one of its automatic skills.
  static void unlockOnly(DataBaseCharacter& row, std::size_t skill) {
    for (std::size_t i = Special + 1; i < row.skillInfor.size(); ++i)
      row.skillInfor[i].requireLevel = i == skill ? 1 : Never;
  }

  // The partner is nearly beaten all the time, since some skills wait for that.
  engine::Ref<BaseTank> sparringPartner(int damage) {
    BaseTank& partner = deploy(!GetParam(), Kettlebug);
    for (const auto& skill : partner.autoSkillCf) skill->isUnlock = false;
    partner.object().setPosition({0, 3});
    partner.moveForwardRate = partner.moveBackwardRate = 0;
    partner.stats->damage = damage;
    partner.stats->health = 5 * Never;
    return &partner;
  }

  Duel duel(DataBaseCharacter& row, std::size_t skill) {
    clearLane();
    engine::Random::shared().seed(3);
    unlockOnly(row, skill);
    LanePlayer::field({Kettlebug, row.resType.id}, Level);
    BaseTank& tank = deploy(GetParam(), row.resType.id);
    if (skill == Special) tank.lastTimeSkill = -Never;
    const auto used = skill == Gun       ? tank.skillCf.at(0)
                      : skill == Special ? tank.specialSkillConfig.at(0)
                                         : tank.autoSkillCf.at(skill - Special - 1);
    Duel result{.skill = used->object().name};
    const ETeam team = tank.Team;
    const auto partner = sparringPartner(tank.stats->health / 7);
    for (int i = 0; i < Seconds * 60 && !partner->IsDeath; ++i) {
      partner->CurrentHealth(Never);
      frame();
      result.dealt += Never - partner->CurrentHealth();
      for (BaseTank* const own : lane()->object().allBelow<BaseTank>()) {
        if (own->Team != team || own->DicMove == 0 || own->IsDeath) continue;
        result.health += own->CurrentHealth();
        result.leastTaken = std::min(result.leastTaken, own->DmgTaken());
      }
    }
    result.pushed = std::abs(partner->object().position().x);
    return result;
  }

  void clearLane() {
    for (engine::Object* const part : std::vector(lane()->object().children())) {
      if (std::ranges::count(scenery, part) == 0) part->destroy();
    }
    for (const auto& tower : {lane()->allyTower, lane()->enemyTower})
      tower->CurrentHealth(tower->stats->health = Never);
    lane()->matchTimeLeft = 100;
    frame();
  }

  std::vector<engine::Object*> scenery;
};

INSTANTIATE_TEST_SUITE_P(Sides, LaneSkillsTest, testing::Bool());

TEST_P(LaneSkillsTest, EachTankWearsDownATowerAlone) {
  const auto& tower = GetParam() ? lane()->enemyTower : lane()->allyTower;
  for (const DataBaseCharacter& row : CharacterManager::Instance()->dbCharacter->dataPlayer) {
    clearLane();
    BaseTank& tank = deploy(GetParam(), row.resType.id);
    tank.object().setPosition({tower->object().position().x * 0.6f, 3});
    run(8);
    EXPECT_LT(tower->CurrentHealth(), Never) << row.name;
  }
}

TEST_P(LaneSkillsTest, EachSkillOfEachTankHurtsPushesOrKeepsItAlive) {
  constexpr double Clearly = 1.015;
  for (DataBaseCharacter& row : CharacterManager::Instance()->dbCharacter->dataPlayer) {
    SCOPED_TRACE(row.name);
    const Duel plain = duel(row, Gun);
    EXPECT_GT(plain.dealt, 1000);
    for (std::size_t skill = Special; skill < row.skillInfor.size(); ++skill) {
      const Duel armed = duel(row, skill);
      if (armed.skill == "FindersKeepers") continue;  // it finds gold in the campaign
      if (armed.skill == "ClosedOnSundays") {         // this shield is up at any level, so no duel is without it
        EXPECT_LT(armed.leastTaken, 1);
        continue;
      }
      EXPECT_TRUE(armed.dealt > Clearly * plain.dealt || armed.health > Clearly * plain.health ||
                  armed.pushed > plain.pushed + 2)
          << armed.skill;
    }
  }
}

}
