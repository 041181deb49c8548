/*
 * Shows how a battleship fight ended: a chest comes in, its count runs up while the stones appear,
 * and then the tank slides in. Show hands the level's stateBoss to Init, which settles the mood by
 * whether there is a reward and starts animEnd. The whole run is held in tw, so that hiding or
 * restarting can stop it.
 */
#include "screens/results/UiEndBattleship.h"

#include "battle/levels/LevelManager.h"
#include "battle/levels/modes/LevelBattleship.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/Skeleton.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/audio/AudioManager.h"
#include "framework/MasterHelper.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/ScrollTo.h"
#include "progression/drones/ShipTrips.h"
#include "screens/results/LeaveBattle.h"
#include "widgets/resources/VisualResUI.h"
#include "widgets/tanks/FigureUi.h"

DESCRIBE(UiEndBattleship, UIBase, holdChest, txtTotalChest, startChest, endChest, animChestMove, visualStonePf,
         holdReward, objNothing, tank, joy, ske, startSke, endSke, animSkeMove, btnTapContinue)

void UiEndBattleship::Setup() {
  UIBase::Setup();
  BindClick(btnTapContinue, this, [] { LeaveBattleFor(GameMode::Battleship); });
}

void UiEndBattleship::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  // With no level, or one of another kind, the cast gives null and nothing is filled in.
  if (const auto battle = LevelManager::Instance()->currentLevel.as<LevelBattleship>()) Init(battle->stateBoss);
}

void UiEndBattleship::Hide(bool hasShowOutAnim) {
  // Stopped before hiding, so that no later step shows the tank or a stone on a closed window.
  tw.stop();
  UIBase::Hide(hasShowOutAnim);
}

void UiEndBattleship::Init(int totalChest) {
  // Comes first, because the mood, the empty notice and the stones below all depend on reward.
  TakeSettled();
  if (reward.empty()) joy->stop();
  ShowMood(*tank->ske, reward.empty() ? Mood::Sad : tank->mood);
  animEnd(totalChest);
}

void UiEndBattleship::GetRewardWin() {
  // Uses the level unchecked, so it may be called only while a battleship level is current.
  reward = ShipTrips::End(LevelManager::Instance()->currentLevel.as<LevelBattleship>()->stateBoss);
}

void UiEndBattleship::animEnd(int totalChest) {
  constexpr float Wait = 0.5f, ChestComes = 0.8f, Each = 0.1f;  // seconds
  engine::Frame& figure = *ske->object().get<engine::Frame>();
  // Everything goes back to its start from here on, so the animation can play again on the same
  // objects.
  tw.stop();
  txtTotalChest->setText("");
  ske->object().hide();
  figure.setPosition(startSke);
  holdChest->object().setLocalScale({1, 1});
  holdChest->setPosition(startChest);

  auto steps = engine::tween::sequence(*this);
  // For ten chests: the chest sets off at 0.5 and arrives at 1.3, the count ends at 2.3, the chest
  // has shrunk by 2.5, and the tank stands at 2.8.
  steps.wait(Wait)
      .append(engine::tween::move(*holdChest, endChest, ChestComes).ease(animChestMove))
      .append(engine::tween::count(*this, 0, totalChest, Each * static_cast<float>(totalChest),
                                   [this](std::int64_t count) { txtTotalChest->setText(std::to_string(count)); })
                  .ease(engine::Easing::Linear))
      .append(engine::tween::scale(holdChest->object(), 0, 0.2f))
      .call([this] {
        ske->object().show();
        ske->play(0, "Idle", true);
      })
      .append(engine::tween::move(figure, endSke, 0.3f).ease(animSkeMove));
  objNothing->setActive(reward.empty());
  MasterHelper::InitListObj(
      reward.size(), visualStonePf, listStone, holdReward, [&](VisualResUI& stone, std::size_t i) {
        // Hidden until its turn, also when the stone was already used by an earlier run.
        stone.object().hide();
        stone.Init(reward[i].type);
        // Set at a fixed time instead of appended, so the stones appear during the count: the
        // first at 1.3, the third at 1.5.
        steps.callAt(Wait + ChestComes + Each * static_cast<float>(i), [this, &stone] {
          stone.object().show();
          ScrollToRow(stone.object(), listStone.front()->object());  // a long trip brings more than fit in the tray
        });
      });
  tw = steps.realTime();
}
