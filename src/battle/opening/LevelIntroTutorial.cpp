// The opening: its set-up, the player's part and its end. The steps of its story are in LevelIntroTutorialStory.cpp.
#include "battle/opening/LevelIntroTutorial.h"

#include "battle/camera/CameraController.h"
#include "battle/control/AITank.h"
#include "battle/drops/DropResManager.h"
#include "battle/levels/IBattleResult.h"
#include "battle/levels/LevelManager.h"
#include "battle/opening/ControllerTut.h"
#include "battle/opening/UIIntroTutorial.h"
#include "battle/units/BarCharacter.h"
#include "battle/units/BaseTank.h"
#include "data/GameManager.h"
#include "engine/animation/Skeleton.h"
#include "engine/Delay.h"
#include "engine/drawing/Ground.h"
#include "engine/drawing/Line.h"
#include "engine/drawing/Particles.h"
#include "engine/drawing/Picture.h"
#include "framework/audio/AudioManager.h"
#include "framework/motion/SequenceAppend.h"
#include "framework/ui/UIManager.h"
#include "widgets/tanks/Mood.h"

DESCRIBE(LevelIntroTutorial, LevelBase, point1, point2, obAction0, obAction1, obAction2, spHero, spSeaBoss, spEnemy,
         spAllyLeader, idBackground, tankHero, tankLeftDemos, tankRightDemos, comLeft, tankEnemyGamePlay, enemyLeader,
         seaBoss, ptcWave, valueEnemyLeaderMove, valueHeroStop, valueReturn, S0_InitCharacter, S0_FocusMainGame,
         S0_FollowAllyLeader, S0_ZoomOutToTeamLeft, S0_ZoomOutToTeamRight, S0_ZoomInHero, S0_AllyLeaderMoveRight,
         S0_AllyLeaderMoveLeft, S0_TeamLeftMoveRight, S0_SetActiveAllyLeader, S0_SetActiveTeamLeft,
         S0_SetActiveTeamRight, S0_NextToState1, S1_AllyLeaderTalk, S1_ShowPopUpChatAllyLeader, S1_StopTalkAllyLeader,
         S1_EnemyLeaderTalk, S1_ShowChatEnemyLeader, S1_StopTalkEnemyLeader, S1_HeroTalk, S1_SoundHaha,
         S1_SoundHeroTalk, S1_SoundAllyLeaderTalk, S1_ShowTitle, S1_HidePopUpChat, S1_HidePopupTitle,
         S1_TeamAllyLeaderMoveLeft, S1_TeamEnemyLeaderMoveRight, S1_HideChar, S1_OpenDoor, S1_CloseDoor, S1_FocusMe,
         S1_NextStateGamePlay, S2_CallSeaBoss, S2_StatusPtc, S2_EnemyLeaderTalk, S2_SeaBossTalk, S2_HeroTalk,
         S2_ComeAboard, S2_EnemyLeaderMoveRight, S2_SeaBossMoveRight, S2_SoundSeaBossLaught, S2_StopTalkEnemyLeader,
         S2_StopTalkSeaBoss, S2_StopTalkHero, Sound_PlaySound1, Sound_PlaySound2, Sound_PlaySound3, Sound_PlaySound4,
         Sound_PlaySound5, Sound_PlaySound6, EndStory)

void LevelIntroTutorial::InitLevel() {
  LevelManager::Instance()->SpawnSyncBackground(idBackground);
  object().getBelow<engine::Ground>()->rebuildCollider();
  // ShowStory and the later steps use this display without a check, so it has to be fetched before
  // them.
  uiIntroTutorial = LevelManager::Instance()->display.as<UIIntroTutorial>();
  ShowStory(true);
  GameManager::Instance()->gameState = GameState::PLAYING;
  S0_InitCharacter();
  S0_ShowCutScene();
  AudioManager::Instance()->PlayGameplayBg(0);
}

// While the story is told, automatic skills hold their fire as they do for a boss's entrance.
void LevelIntroTutorial::ShowStory(bool isStory) {
  uiIntroTutorial->intro->setActive(isStory);
  uiIntroTutorial->gamePlay->setActive(!isStory);
  GameManager::Instance()->subState = isStory ? SubState::INTROBOSS : SubState::NONE;
}

// ---- The cast

void LevelIntroTutorial::InitCharacter(const Tank& unit, Side side, int health, int damage,
                                       engine::Ref<BaseController> controller, std::int16_t id) {
  // The side decides type, team and facing together: left is a friendly player tank facing 1,
  // right is an enemy facing -1.
  const bool isLeft = side == Side::Left;
  // Stats are created anew for each unit, so that damage to one can't change another.
  const auto stats = std::make_shared<Stats>();
  stats->health = health;
  stats->damage = damage;
  const DataUnit data{.type = {isLeft ? RES_type::Char_Player : RES_type::Char_Enemy, id}};
  unit->Initialized(stats, std::make_shared<DataUnit>(data), isLeft ? ETeam::Friendly : ETeam::Enemy, isLeft ? 1 : -1,
                    controller);
  if (!isLeft && !unit->object().mirrored()) unit->CharacterScale(1);
}

// Somebody whom only the story moves. Nothing hurts an actor, for the story couldn't go on without one.
void LevelIntroTutorial::InitActor(const Tank& unit, Side side, int health, int damage) {
  constexpr std::int16_t OldFurrow = 15;
  // An inactive tank is skipped entirely and gets no controller or protection. It has to be shown
  // before this call, as S2_InitEnemyLeader does.
  if (!unit || !unit->object().activeInTree()) return;
  InitCharacter(unit, side, health, damage, &unit->object().add<BaseController>(), side == Side::Left ? OldFurrow : 0);
  unit->IsUndying = true;
  unit->ObjHPBar->hide();
}

// ---- The player's part

void LevelIntroTutorial::S1_NextStateGamePlay() {
  LevelManager& manager = *LevelManager::Instance();
  // The two enemies come one after the other, but both are counted from the start. The kill
  // display, the drops and the pad's lessons all read these totals, so they are set first.
  manager.TotalEnemy = 2;
  manager.TotalEnemyKill = 0;
  uiIntroTutorial->UpdateEnemyKill();
  DropResManager::Instance()->Init(manager.TotalEnemy);
  InitPlayer();
  ShowStory(false);  // now the pad knows what is ready
  // The first opponent is weak, with 300 health and 20 damage. The second is started from
  // OnEnemyBeKill.
  InitEnemy(0, 300, 20);
  AudioManager::Instance()->PlayGameplayBg(1);
  // The pad has had its turn in this frame. Without the first hint, all of its buttons would light up.
  uiIntroTutorial->playerController.as<ControllerTut>()->VisibleTutorial();
}

void LevelIntroTutorial::InitPlayer() {
  InitCharacter(tankHero, Side::Left, 3000, 200, uiIntroTutorial->playerController, 0);
  player = tankHero;
  // The hero can't die either, so this part has no losing branch. He gets his health bar back,
  // unlike the actors.
  tankHero->IsUndying = true;
  tankHero->ObjHPBar->show();
  // Lifts any freeze left on the tank, since the player has to be able to drive from here on.
  tankHero->UnFreezeMove();
  uiIntroTutorial->InitBaseCharacter(*tankHero);
  CameraController::Instance()->SetIntro(false);
  CameraController::Instance()->SetTargetFollow(&tankHero->object(), -1, {});
}

void LevelIntroTutorial::InitEnemy(std::size_t which, int health, int damage) {
  // at() throws on an index beyond the list, so tankEnemyGamePlay needs at least two entries, 0
  // and 1.
  const Tank& enemy = tankEnemyGamePlay.at(which);
  enemy->object().show();
  InitCharacter(enemy, Side::Right, health, damage, &enemy->object().add<AITank>(), 0);
  // Each enemy is set up once, so its death is counted once. Another call for the same tank would
  // subscribe again.
  enemy->OnDeath.add(this, &LevelIntroTutorial::OnEnemyBeKill);
}

void LevelIntroTutorial::ShootAllSkill() {
  // Fires skills 0, 1 and 2 in turn. The pad calls this on the shot of its last firing lesson.
  for (int skill = 0; skill < 3; ++skill) tankHero->OnAutoSkill(skill);
}

void LevelIntroTutorial::OnEnemyBeKill() {
  LevelManager& manager = *LevelManager::Instance();
  ++manager.TotalEnemyKill;
  uiIntroTutorial->UpdateEnemyKill();
  // After the first death 1 < 2 holds, and the second enemy comes with 2000 health and 120 damage.
  // After the second, 2 < 2 fails and the enemy leader takes the stage.
  if (manager.TotalEnemyKill < manager.TotalEnemy) return InitEnemy(1, 2000, 120);
  S2_InitEnemyLeader();
  UIGoContinue();
}

void LevelIntroTutorial::UIGoContinue() {
  uiIntroTutorial->HideChat();
  uiIntroTutorial->ShowTitle("intut_ti_2");
}

// ---- On to the closing scene

void LevelIntroTutorial::S2_InitEnemyLeader() {
  // Shown first, because InitActor passes over tanks that aren't active in the tree.
  enemyLeader->object().show();
  InitActor(enemyLeader, Side::Right, 3000);
  S2_OffChain(enemyLeader);
  S2_RunFollowEnemyLeader();
}

// The track is the one that the figure has drawn on it, and throws no dirt.
void LevelIntroTutorial::S2_OffChain(const Tank& tank) {
  // A tank without tracks or dirt effect is accepted, but its skeleton animation is needed.
  if (!tank->LrsTrack.empty()) tank->LrsTrack.front()->object().hide();
  tank->skeletonAnimation->resetSlots();
  if (tank->FXDirt) tank->FXDirt->object().hide();
}

void LevelIntroTutorial::S2_RunFollowEnemyLeader() {
  uiIntroTutorial->ShowTitle("intut_ti_3");
  LevelManager::Instance()->GoAhead(0.5f);
  // Stops a wait that may still be running, so that the closing scene can't be started twice.
  corWaitToChangeState3.stop();
  corWaitToChangeState3 = start(S2_WaitToChangeState3());
}

engine::Routine LevelIntroTutorial::S2_WaitToChangeState3() {
  while (tankHero->object().position().x < static_cast<float>(valueHeroStop)) co_await engine::NextStep();
  // Set before EndTut because the pad's DriveOff lesson waits for the same flag. The hero is then
  // frozen, so that he stays where the scene expects him.
  IsCanEndTut = true;
  tankHero->FreezeMove();
  uiIntroTutorial->playerController.as<ControllerTut>()->EndTut();
  S2_EndStageGameplay();
}

void LevelIntroTutorial::S2_EndStageGameplay() {
  // Swaps the playing display for the story's and holds automatic skills again, before the camera
  // starts to move.
  ShowStory(true);
  uiIntroTutorial->HideTitle();  // it sent the player here
  tankHero->ObjHPBar->hide();
  // The aim line is looked up by its path in the hero's tree, so renaming a node there means
  // changing this string too.
  tankHero->object().child("Rig/Figure/AimLine")->hide();
  start(S2_ShowCutScene2());
  AudioManager::Instance()->PlayGameplayBg(3);
}

engine::Routine LevelIntroTutorial::S2_ShowCutScene2() {
  CameraController& camera = *CameraController::Instance();
  camera.SetIntro(true);
  // The leader is startled while the camera goes to him. Each wait of 2 seconds matches the 2
  // given to the camera move before it, so change them together.
  PlayAnimTank(enemyLeader, "Startle");  // until he finds his words
  camera.FocusOnPlayerBaseTween(enemyLeader->object().position(), 2, -1);
  co_await engine::Seconds(2);
  // The camera settles on the midpoint, raised by 10: with the leader at x 120 and the hero at x
  // 100, both at height 0, it looks at (110, 10).
  const engine::Vec2 between = (enemyLeader->object().position() + tankHero->object().position()) / 2;
  camera.FocusOnMainGameTween(between + engine::Vec2{0, 10}, 2, false, 20);
  co_await engine::Seconds(2);
  // Comes last, when both camera moves have had their time.
  obAction2->object().show();
}

// ---- The end

void LevelIntroTutorial::EndStory() {
  OnEndGame(true, "End IntroTut");
}

void LevelIntroTutorial::OnEndGame(bool isWinGame, const std::string& where) {
  // The exchange marks the game as over and reads the former state at once, so a second call
  // returns here and the result isn't settled or opened twice.
  if (std::exchange(GameManager::Instance()->gameState, GameState::GAMEOVER) == GameState::GAMEOVER) return;
  LevelBase::OnEndGame(isWinGame, where);
  LevelManager::Instance()->Level = 1;
  AudioManager::Instance()->StopMove(true);
  // A loss leaves the scene at once, with no result settled or shown.
  if (!isWinGame) return LeaveScene();
  // The result is settled right away, while its display waits for the delay below. Opening it
  // later therefore only has to show what is already decided.
  UIManager::Instance()->GetUI<IBattleResult>(UIName::WinCampain)->Settle();
  // Until the result covers it, the hero is alone on the scene: without its frame the picture would jump to him.
  ShowMood(*tankHero->skeletonAnimation, Mood::Glad);
  // Leaves the glad hero in view for 1.5 seconds. The scene's display and camera frame go in the
  // same call that opens the result, so that no bare scene shows between them.
  engine::Delay::call(*this, 1.5f, [this] {
    LeaveScene();
    IBattleResult::Open(UIName::WinCampain, true);
  });
}

void LevelIntroTutorial::LeaveScene() {
  uiIntroTutorial->Hide();
  // Undoes the intro mode that the closing scene switched on, on a win and on a loss alike.
  CameraController::Instance()->SetIntro(false);
}
