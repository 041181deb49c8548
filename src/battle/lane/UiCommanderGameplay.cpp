/*
 * Leads the display of a lane battle through its stages. Setup notes where the banners rest, Show
 * puts them out of view and hides the cards, InitSides and InitCard fill in the sides and the
 * hand, and EnterBattle slides the banners back. EnterBattle also sets the battle that onFrame
 * reads; before that, and once the screen is disabled, onFrame does nothing. Health, clock and
 * progress to the next mana are polled there, while the amount of mana is pushed in through
 * UpdateMana.
 */
#include "battle/lane/UiCommanderGameplay.h"

#include "battle/lane/LevelCommander.h"
#include "battle/lane/PlayerInfoCommander.h"
#include "battle/lane/TankCardCommander.h"
#include "battle/levels/LevelManager.h"
#include "battle/units/CommanderTower.h"
#include "data/GameManager.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Frame.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Colored.h"
#include "framework/ui/Localized.h"
#include "framework/ui/UIManager.h"
#include "widgets/players/PlayerLook.h"

DESCRIBE(UiCommanderGameplay, UIWithLoot, btnSetting, listTankCard, _topBanner, _bottomBanner, manaText, manaTickFill,
         _allyInfor, _enemyInfor, textdif, _timeLeftText, _announcement, _annouceTimeCheck, introNameAlly,
         introNameEnemy, introNameCurve)

namespace tween = engine::tween;

// The banners' places are read only once: a battle may end while they are still on their way.
void UiCommanderGameplay::Setup() {
  UIWithLoot::Setup();
  BindClick(btnSetting, this, &UiCommanderGameplay::OnClickSetting);
  _topBannerAnchoredPos = _topBanner->position();
  _bottomBannerAnchoredPos = _bottomBanner->position();
}

void UiCommanderGameplay::Show(std::function<void()> onHideDone) {
  UIWithLoot::Show(std::move(onHideDone));
  _timeLeftText->setColor({});
  // An announcement still running from the last battle would overwrite the scale set next.
  announceTimeTween.stop();
  _announcement->object().setLocalScale({});
  for (const auto& card : listTankCard) card->object().hide();
  // Each banner is shifted by its own height, so it is out of view whatever its size: one that is
  // 200 high goes to 200 at the top, or to -200 at the bottom.
  _topBanner->setPosition({0, _topBanner->size().y});
  _bottomBanner->setPosition({0, -_bottomBanner->size().y});
  btnSetting->object().hide();  // its key would reach it out of view
}

// ---- Before play begins

void UiCommanderGameplay::InitSides(const DataUser& ally, int allyElo, const DataUser& enemy) {
  const float screenWidth = engine::Canvas::of(object())->size().x;
  _allyInfor->Init(ally, allyElo);
  _enemyInfor->Init(enemy, enemy.eloPvP);
  PlayerLook::ShowName(*introNameAlly, ally.name);
  // The names wait a whole screen's width to either side, from where Introduce sends them across.
  introNameAlly->frame().setX(screenWidth);
  PlayerLook::ShowName(*introNameEnemy, enemy.name);
  introNameEnemy->frame().setX(-screenWidth);
}

// The end of a very long name would stay in view.
void UiCommanderGameplay::Introduce(bool isAlly) {
  engine::Frame& caption = (isAlly ? introNameAlly : introNameEnemy)->frame();
  caption.object().show();
  // The ally's name runs to the left and the enemy's to the right, each as far past the middle as
  // it is wide: an ally's name 900 wide ends at -900.
  tween::moveX(caption, isAlly ? -caption.size().x : caption.size().x, 2).ease(introNameCurve).onComplete([&caption] {
    caption.object().hide();
  });
}

void UiCommanderGameplay::InitCard(int cardIndex, const LevelCommanderTankInfor& tankInfor,
                                   LevelCommander& levelCommander, std::function<void()> onCardClickCallback) {
  TankCardCommander& card = *engine::at(listTankCard, cardIndex);
  // Show has hidden all cards, so only those that get a tank come back.
  card.object().show();
  card.Init(tankInfor, levelCommander, std::move(onCardClickCallback));
}

void UiCommanderGameplay::EnterBattle(LevelCommander& levelCommander) {
  _levelCommander = &levelCommander;
  // No time has been shown yet. With -1 here the first frame writes the clock even if it stands at
  // 0.
  _lastTime = -1;
  btnSetting->object().show();
  tween::move(*_topBanner, _topBannerAnchoredPos, 1);
  tween::move(*_bottomBanner, _bottomBannerAnchoredPos, 1);
}

// ---- Play

void UiCommanderGameplay::UpdateMana(int mana) {
  manaText->setText(std::to_string(mana));
}

void UiCommanderGameplay::onFrame() {
  if (!_levelCommander) return;
  _allyInfor->AdjustHealthBarFill(_levelCommander->allyTower->GetHealthPercentage());
  _enemyInfor->AdjustHealthBarFill(_levelCommander->enemyTower->GetHealthPercentage());
  // With 4 s between two ticks, 1 s after the last one fills a quarter.
  manaTickFill->setFill(_levelCommander->AllyMana().sinceTick / CommanderLevelConfig::Current().manaRegenTimeCd);
  // Cut to whole seconds: 10.9 and 10.1 both give 10, so the text is written and a time announced
  // once a second, not in each frame.
  const auto seconds = static_cast<int>(_levelCommander->matchTimeLeft);
  if (seconds != std::exchange(_lastTime, seconds)) ShowTime(seconds);
}

void UiCommanderGameplay::ShowTime(int seconds) {
  constexpr int Calm = 10;
  _timeLeftText->setText(std::to_string(seconds));
  // 10 is still calm; from 9 on the clock is red.
  _timeLeftText->setColor(RedUnless(seconds >= Calm));
  if (std::ranges::count(_annouceTimeCheck, seconds) > 0) Announce(seconds);
}

void UiCommanderGameplay::Announce(int seconds) {
  engine::Object& banner = _announcement->object();
  // Ends an announcement that is still on show, since two tweens would pull at the same scale.
  announceTimeTween.complete();
  banner.setLocalScale({});
  _announcement->setText(seconds == 0 ? Localized("pvp_time_up") : Localized("pvp_seconds_left", seconds));
  // Grows for 0.7 s, stays for 1.5 s and shrinks for 0.7 s. Times announced less than 2.9 s apart
  // therefore cut each other short.
  announceTimeTween = tween::sequence(*this)
                          .append(tween::scale(banner, 1, 0.7f).ease(engine::Easing::OutBack))
                          .wait(1.5f)
                          .append(tween::scale(banner, 0, 0.7f));
}

void UiCommanderGameplay::OnClickSetting() {
  if (GameManager::Instance()->gameState != GameState::PLAYING) return;  // the towers are being weighed
  UIManager::Instance()->ShowUI(UIName::SettingInGame);
  LevelManager::Instance()->PauseGame();
}
