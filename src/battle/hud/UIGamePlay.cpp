/*
 * Holds the battle screen together: it picks the control pad, passes the player's unit on to the
 * panels and shows warnings, boss names and kills. Setup chooses the pad and hides the battle's
 * interface behind the scene curtain, and Show prepares the screen for a battle. Show and
 * InitBaseCharacter rely on what Setup chose or on parts that may be absent, which is why many of
 * them are tested first.
 */
#include "battle/hud/UIGamePlay.h"

#include "battle/control/BaseController.h"
#include "battle/hud/BoosterGamePlayUI.h"
#include "battle/hud/CoolDownAutoSkill.h"
#include "battle/hud/InforGamePlayUI.h"
#include "battle/levels/LevelManager.h"
#include "battle/units/BaseCharacter.h"
#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "engine/animation/Tween.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/Text.h"
#include "framework/ui/Localized.h"
#include "framework/ui/UIChangeScene.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "sdk/ads/AdsHelper.h"

DESCRIBE(UIGamePlay, UIWithLoot, ListController, btnSetting, txtEnemyKill, warning, bossName, coolDownAutoSkill,
         inforGamePlayUI, boosters, gameplayHolder, OnClickSetting)

void UIGamePlay::Setup() {
  UIWithLoot::Setup();
  btnSetting->clicked.add(this, &UIGamePlay::OnClickSetting);
  // Has to run before Show, which uses playerController without a test.
  ChooseController();
  WaitForCurtain();
  ActiveWarning(false);
}

void UIGamePlay::ChooseController() {
  for (const auto& pad : ListController) pad->object().hide();
  const int last = engine::countOf(ListController) - 1;
  // A stored choice outside the list falls back to the nearest pad: with three pads, 5 becomes 2
  // and -1 becomes 0. The list needs at least one pad, or the limits would cross.
  const int chosen = std::clamp(ConfigStats::Instance()->ControllerType, 0, last);
  playerController = engine::at(ListController, chosen);
  playerController->object().show();
}

void UIGamePlay::WaitForCurtain() {
  const auto curtain = UIManager::Instance()->changeSceneUI;
  // With no curtain in view nothing would call OnHide, so the holder must not be hidden.
  if (!gameplayHolder || !curtain || !curtain->object().activeInTree()) return;
  // Hidden until the curtain is gone. The callback holds its own reference to the holder instead
  // of this screen, and tests it because the holder may be gone by then.
  gameplayHolder->hide();
  *UIChangeScene::OnHide = [holder = gameplayHolder] {
    if (holder) holder->show();
  };
}

void UIGamePlay::Show(std::function<void()> onHideDone) {
  UIWithLoot::Show(std::move(onHideDone));
  playerController->object().show();
  ActiveWarning(false);
  // Comes with the screen's opening, because the boosters must be read before the tank's stats use
  // them up.
  if (boosters) boosters->Init();
  if (const auto ads = AdsHelper::Instance()) {
    ads->loadFull4ThisTurn("load_full", true, LevelManager::Instance()->Level, 0, true, {});
  }
}

void UIGamePlay::onDisabled() {
  engine::tween::stop(object());
  if (gameplayHolder) gameplayHolder->show();  // an offer to revive hides it, and the next battle needs it
}

// ---- What happens in the battle

void UIGamePlay::ActiveWarning(bool isActive) {
  if (warning) warning->setActive(isActive);
  // The name is hidden whether the warning goes on or off, so a plain warning never shows the name
  // of an earlier boss.
  if (bossName) bossName->object().hide();
}

void UIGamePlay::NameBoss(const std::string& name) {
  if (!bossName) return;
  // Must come before the name is shown, because it hides the name.
  ActiveWarning(true);
  bossName->setText(LocalizedName(name));
  bossName->object().show();
}

void UIGamePlay::UpdateEnemyKill() {
  const LevelManager& levels = *LevelManager::Instance();
  txtEnemyKill->setText(engine::format("{0}/{1}", levels.TotalEnemyKill, levels.TotalEnemy));
}

void UIGamePlay::InitBaseCharacter(BaseCharacter& unit) {
  // Either panel may be missing from a screen, so each is set up on its own.
  if (coolDownAutoSkill) coolDownAutoSkill->Init(&unit);
  if (inforGamePlayUI) inforGamePlayUI->Init(&unit);
}

void UIGamePlay::OnClickSetting() {
  // Tested before the click sound, so that the button does nothing at all once the battle is over.
  if (GameManager::Instance()->gameState == GameState::GAMEOVER) return;  // its result is on the way
  PlayClickBtnFx();
  UIManager::Instance()->ShowUI(UIName::SettingInGame);
  LevelManager::Instance()->PauseGame();
}
