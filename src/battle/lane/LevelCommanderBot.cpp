/*
 * Plays the opponent's cards under the same kind of rules as the player's: mana, prices and
 * cooldowns. Init deals the cards and picks a strategy, which is updated each frame and spends
 * through TryDeploy. Cards, cooldowns and items are matched by index, so their lists must keep the
 * same order and length. Against a generated opponent, a second component rewrites the played
 * cards from the dealt ones as the match time runs down.
 */
#include "battle/lane/LevelCommanderBot.h"

#include "battle/lane/LevelCommander.h"
#include "battle/lane/UiCommanderGameplay.h"
#include "battle/units/CommanderTower.h"
#include "commander/BotFormation.h"
#include "commander/Formation.h"
#include "data/GameManager.h"
#include "engine/At.h"
#include "engine/interface/Label.h"
#include "engine/Numbers.h"
#include "engine/Random.h"
#include "engine/Text.h"
#include "engine/Time.h"

DESCRIBE(LevelCommanderBot, engine::Component)
DESCRIBE(LevelCommanderBotDifficultyModifier, engine::Component)

using engine::at;

void LevelCommanderBot::Init(LevelCommander& levelCommander, const DataUser& enemyData) {
  this->levelCommander = &levelCommander;
  for (const DataUnitRef& tank : Formation::TanksOf(enemyData))
    originTankInfoList.push_back(LevelCommanderTankInfor::AtLevel(tank->type, tank->level));
  if (levelCommander.IsAgainstBot()) {
    if (originTankInfoList.empty()) originTankInfoList = BotFormation::Deal();
    dataItemBot.resize(originTankInfoList.size());
    std::ranges::generate(dataItemBot, BotFormation::DrawItems);
    // Its Init applies the first phase, which fills `modifiedTankInfoList`. The cooldowns below
    // are built from that list, so this can't come later.
    object().add<LevelCommanderBotDifficultyModifier>().Init();
  } else {
    modifiedTankInfoList = originTankInfoList;
  }
  // Starting at the full cooldown makes each card ready at once.
  for (const LevelCommanderTankInfor& card : modifiedTankInfoList) cardCooldown.push_back(card.tankCd);

  if (engine::Random::shared().whole(0, 2) == 0) {
    _strategy = std::make_unique<CommanderBotRandomSpawnStrategy>();
  } else {
    _strategy = std::make_unique<CommanderBotLongStrategy>();
  }
  _strategy->Init(*this);
}

// An opponent without a card only waits.
void LevelCommanderBot::onFrame() {
  if (CardCount() == 0) return;
  if (GameManager::Instance()->gameState == GameState::PLAYING) {
    const float seconds = engine::Time::frame();
    // Counts up and stops at the card's present cooldown. If a new phase raises that from 10 to
    // 12, a card that was ready waits 2 seconds more.
    for (int i = 0; i < CardCount(); ++i) at(cardCooldown, i) = std::min(at(cardCooldown, i) + seconds, Card(i).tankCd);
    enemyMana.Regenerate(seconds, CommanderLevelConfig::Current());
  }
  _strategy->Update();
}

int LevelCommanderBot::CardCount() const {
  return engine::countOf(modifiedTankInfoList);
}

const LevelCommanderTankInfor& LevelCommanderBot::Card(int index) const {
  return at(modifiedTankInfoList, index);
}

bool LevelCommanderBot::TryDeploy(int index) {
  const LevelCommanderTankInfor& card = Card(index);
  if (enemyMana.amount < card.tankManaCost || at(cardCooldown, index) < card.tankCd) return false;
  enemyMana.amount -= card.tankManaCost;
  at(cardCooldown, index) = 0;
  levelCommander->SpawnTank(false, card, index);
  return true;
}

// A tower that has fallen and whose wreck is gone is below any share.
bool LevelCommanderBot::IsTowerBelow(float share) const {
  return !levelCommander->enemyTower || levelCommander->enemyTower->IsHealthLeftThan(share);
}

// ---- The difficulty

void LevelCommanderBotDifficultyModifier::Init() {
  _levelCommanderBot = object().get<LevelCommanderBot>();
  _levelCommanderBotDifficultyModifierConfig = CommanderLevelConfig::Current().GetPseudoRandomDifficultyModifier();
  const std::vector<float>& prices = _levelCommanderBotDifficultyModifierConfig->manaModifier;
  _levelCommanderBot->levelCommander->uiGameplay->textdif->setText(
      engine::format("{0} {1} {2}", prices.at(0), prices.at(1), prices.at(2)));
  ApplyConfigPhase(0);
}

void LevelCommanderBotDifficultyModifier::onFrame() {
  constexpr int Start = 0, Late = 2;
  if (_configPhase == Late) return;
  const CommanderLevelConfig& rules = CommanderLevelConfig::Current();
  const float threshold = _configPhase == Start ? rules.midgameThreshold : rules.lategameThreshold;
  // With a match of 180 seconds and a threshold of 0.5, the next phase begins below 90 seconds
  // left. A frame advances by one phase at most.
  if (_levelCommanderBot->levelCommander->matchTimeLeft < rules.matchDuration * threshold)
    ApplyConfigPhase(_configPhase + 1);
}

void LevelCommanderBotDifficultyModifier::ApplyConfigPhase(int phase) {
  constexpr int Dearest = 100;
  const LevelCommanderBotDifficultyModifierConfig& preset = *_levelCommanderBotDifficultyModifierConfig;
  _configPhase = phase;
  // Starting from the dealt cards keeps the factors of successive phases from multiplying. A price
  // of 30 at 1.5 becomes 45, while 80 would be 120 and is held at 100. A cooldown of 7 at 0.75 is
  // cut from 5.25 to 5. Cooldowns already running are left alone.
  _levelCommanderBot->modifiedTankInfoList = _levelCommanderBot->originTankInfoList;
  for (LevelCommanderTankInfor& card : _levelCommanderBot->modifiedTankInfoList) {
    const float price = static_cast<float>(card.tankManaCost) * at(preset.manaModifier, phase);
    card.tankManaCost = std::min(engine::toInt(price), Dearest);
    card.tankCd = std::trunc(card.tankCd * at(preset.cdModifier, phase));
  }
}
