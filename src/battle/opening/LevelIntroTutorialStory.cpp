// The steps of the opening's story. The level's template calls them by name.
#include "battle/opening/LevelIntroTutorial.h"

#include "battle/camera/CameraController.h"
#include "battle/opening/UIIntroTutorial.h"
#include "battle/units/BaseTank.h"
#include "engine/animation/Skeleton.h"
#include "engine/animation/Tween.h"
#include "engine/Delay.h"
#include "engine/drawing/Particles.h"
#include "engine/Owned.h"
#include "engine/physics/Body.h"
#include "framework/audio/AudioManager.h"
#include "framework/motion/SequenceAppend.h"

namespace {

constexpr char Talking[] = "Attack_1";  // a tank talks by nodding its gun

CameraController& camera() {
  // The pointer is dereferenced without a test, so the steps that move the camera need a level
  // that already has one.
  return *CameraController::Instance();
}

AudioManager& audio() {
  return *AudioManager::Instance();
}

}

// ---- What the steps are made of

void LevelIntroTutorial::MoveToTarget(const Tank& tank, float x) {
  // An unset tank is ignored. A set one is unfrozen here and frozen again by Drive when it ends.
  // Drive runs as a routine of the level, so a step returns at once and several tanks can be sent
  // off in the same step.
  if (!tank) return;
  tank->UnFreezeMove();
  audio().PlayMove(true);
  start(Drive(tank, x));
}

// Forward or backward, whichever leads there. In a long frame he would drive on, into whoever stands behind his mark.
engine::Routine LevelIntroTutorial::Drive(Tank tank, float x) {
  // The direction is fixed at the start and makes one test serve both ways. From -30 to -9, `way`
  // is 1 and the product starts at 21; at -8.5 it is -0.5 and the drive ends. A tank that already
  // stands on its mark gets a product of 0 and takes no step.
  const float way = x > tank->object().position().x ? 1 : -1;
  while (tank->object().activeInTree() && (x - tank->object().position().x) * way > 0) {
    // MoveRight is forward as the tank faces, not right on the screen. A tank with DicMove -1 that
    // is sent from 20 to 100 has `way` 1, so it gets MoveLeft and backs away.
    way == static_cast<float>(tank->DicMove) ? tank->MoveRight() : tank->MoveLeft();
    co_await engine::NextStep();
  }
  // Also reached when the tank was hidden on its way, so the sound of driving is stopped then too.
  tank->FreezeMove();
  audio().StopMove(true);
}

// Each talk step pairs this with a later return to idle, through its chat's callback or, for the
// hero in stage 1, a delay.
void LevelIntroTutorial::PlayAnimTank(const Tank& tank, std::string_view anim) {
  if (tank) tank->PlayAnimation(std::string(anim), true, 1, 0);
}

void LevelIntroTutorial::StartChat(const Portrait& portrait, std::function<void()> onDone) {
  // No text is passed: the display numbers the lines by itself. The third call shows "intut_3"
  // whoever speaks, so moving a talk step to another place changes the words that go with each
  // portrait.
  uiIntroTutorial->StartChat(portrait, engine::owned(this, std::move(onDone)));
}

// With `isStopTalk` a button lets the player go on to the stage's next step without waiting for it.
void LevelIntroTutorial::SetEndInSequend(const engine::Ref<SequenceAppend>& stage, bool isStopTalk) {
  // The lambda keeps its own copy of the reference, as it runs long after this call. It is stored
  // even when the button stays hidden.
  uiIntroTutorial->SetPauseStep(engine::owned(this, [stage] { ObjActionSkip(*stage); }), isStopTalk);
}

void LevelIntroTutorial::ObjActionSkip(SequenceAppend& stage) {
  // The voice is cut before the stage goes on, or the skipped line would be heard over the next
  // one.
  audio().StopSFXTalk();
  stage.NextStepDelay();
}

void LevelIntroTutorial::PlaySound(EAudioClip clip) {
  audio().PlaySFXTalk(clip);
}

// ---- Stage 0: the armies

void LevelIntroTutorial::S0_ShowCutScene() {
  obAction0->object().show();
}

void LevelIntroTutorial::S0_InitCharacter() {
  InitTeamLeft();
  InitTeamRight();
}

void LevelIntroTutorial::InitTeamLeft() {
  // The left army is far stronger than the right one, which gets the defaults of 300 health and 20
  // damage. The hero has a field of his own, so he is set up apart, with the defaults.
  for (const Tank& tank : tankLeftDemos) InitActor(tank, Side::Left, 500, 100);
  InitActor(tankHero, Side::Left);
  comLeft->play(1, "Idle", true);
}

void LevelIntroTutorial::InitTeamRight() {
  for (const Tank& tank : tankRightDemos) InitActor(tank, Side::Right);
}

void LevelIntroTutorial::S0_FocusMainGame() {
  // This takes the leader's position at the moment of the call and won't go along when he drives
  // off. S0_FollowAllyLeader is for that.
  camera().FocusOnPlayerBaseTween(tankLeftDemos.at(0)->object().position(), 1.8f, 6);
}

void LevelIntroTutorial::S0_FollowAllyLeader() {
  // Intro mode is off while the camera follows a target. S0_ZoomOutToTeamLeft turns it on again
  // before its tween, so the two steps belong together in this order.
  camera().SetIntro(false);
  camera().SetTargetFollow(&tankLeftDemos.at(0)->object(), 5, {1, 3});
}

void LevelIntroTutorial::S0_ZoomOutToTeamLeft() {
  camera().SetIntro(true);
  camera().FocusOnPlayerBaseTween(point1->position(), 2, 15);
}

void LevelIntroTutorial::S0_ZoomOutToTeamRight() {
  // Intro mode isn't set here, so the step relies on S0_ZoomOutToTeamLeft having turned it on
  // before.
  camera().FocusOnPlayerBaseTween(point2->position(), 2, 15);
}

void LevelIntroTutorial::S0_ZoomInHero() {
  camera().FocusOnPlayerBaseTween(PointSpawn->position(), 2, 25);
}

void LevelIntroTutorial::S0_AllyLeaderMoveRight() {
  MoveToTarget(tankLeftDemos.at(0), -9);
}

void LevelIntroTutorial::S0_AllyLeaderMoveLeft() {
  MoveToTarget(tankLeftDemos.at(0), -100);
}

void LevelIntroTutorial::S0_TeamLeftMoveRight() {
  // The marks are 12 apart, so the second tank of the army halts behind the hero and not inside
  // him.
  MoveToTarget(tankHero, -25);
  MoveToTarget(tankLeftDemos.at(1), -37);
}

void LevelIntroTutorial::S0_SetActiveAllyLeader() {
  // This has to come before S0_AllyLeaderMoveRight: Drive gives up at once on a tank that isn't
  // active, which would then stay where it is.
  tankLeftDemos.at(0)->object().show();
}

void LevelIntroTutorial::S0_SetActiveTeamLeft() {
  tankHero->object().show();
  tankLeftDemos.at(1)->object().show();
}

void LevelIntroTutorial::S0_SetActiveTeamRight() {
  for (const Tank& tank : tankRightDemos) tank->object().show();
}

void LevelIntroTutorial::S0_NextToState1() {
  obAction1->object().show();
}

// ---- Stage 1: the leaders talk

void LevelIntroTutorial::S1_AllyLeaderTalk() {
  PlayAnimTank(tankLeftDemos.at(0), Talking);
  S1_ShowPopUpChatAllyLeader();
}

void LevelIntroTutorial::S1_ShowPopUpChatAllyLeader() {
  // The callback comes when the line is typed out, not when the stage goes on, so the leader stops
  // nodding while his words can still be read.
  StartChat(spAllyLeader, [this] { S1_StopTalkAllyLeader(); });
  SetEndInSequend(obAction1, true);
}

void LevelIntroTutorial::S1_StopTalkAllyLeader() {
  tankLeftDemos.at(0)->OnIdle();
}

void LevelIntroTutorial::S1_EnemyLeaderTalk() {
  PlayAnimTank(tankRightDemos.at(0), Talking);
  S1_ShowChatEnemyLeader();
}

void LevelIntroTutorial::S1_ShowChatEnemyLeader() {
  StartChat(spEnemy, [this] { S1_StopTalkEnemyLeader(); });
  SetEndInSequend(obAction1, true);
}

void LevelIntroTutorial::S1_StopTalkEnemyLeader() {
  tankRightDemos.at(0)->OnIdle();
}

void LevelIntroTutorial::S1_HeroTalk() {
  PlayAnimTank(tankHero, Talking);
  // He has a voice but no chat here, so no typed text can tell when he is done. A fixed delay of 4
  // stands in for it.
  engine::Delay::call(*this, 4, [this] { S1_HeroStopTalk(); });
}

void LevelIntroTutorial::S1_HeroStopTalk() {
  tankHero->OnIdle();
}

void LevelIntroTutorial::S1_SoundHaha() {
  // The laugh goes through PlaySFX and not PlaySFXTalk, the kind of sound that ObjActionSkip
  // stops.
  audio().PlaySFX(EAudioClip::laughHaha);
}

void LevelIntroTutorial::S1_SoundHeroTalk() {
  audio().PlaySFXTalk(EAudioClip::HeroTalkBack);
}

void LevelIntroTutorial::S1_SoundAllyLeaderTalk() {
  audio().PlaySFXTalk(EAudioClip::AllyLeaderTalk);
}

void LevelIntroTutorial::S1_ShowTitle() {
  uiIntroTutorial->ShowTitle("intut_ti_1");
}

void LevelIntroTutorial::S1_HidePopUpChat() {
  uiIntroTutorial->HideChat();
}

void LevelIntroTutorial::S1_HidePopupTitle() {
  uiIntroTutorial->HideTitle();
}

void LevelIntroTutorial::S1_TeamAllyLeaderMoveLeft() {
  for (const Tank& tank : tankLeftDemos) MoveToTarget(tank, -40);
}

void LevelIntroTutorial::S1_TeamEnemyLeaderMoveRight() {
  for (const Tank& tank : tankRightDemos) MoveToTarget(tank, 100);
}

void LevelIntroTutorial::S1_HideChar() {
  // Hiding a tank also ends a drive that is still under way, as Drive checks for it. The hero
  // isn't touched and stays on the field.
  for (const Tank& tank : tankLeftDemos) tank->object().hide();
  for (const Tank& tank : tankRightDemos) tank->object().hide();
}

void LevelIntroTutorial::S1_OpenDoor() {
  // Both door clips play under 2, while InitTeamLeft started the base's "Idle" under 1.
  comLeft->play(2, "Open_Door", false);
}

void LevelIntroTutorial::S1_CloseDoor() {
  comLeft->play(2, "Close_Door", false);
}

void LevelIntroTutorial::S1_FocusMe() {
  camera().FocusOnPlayerBaseTween(tankHero->object().position(), 3, -1);
}

// ---- Stage 2: the closing scene

void LevelIntroTutorial::S2_CallSeaBoss() {
  S2_StatusPtc(true);
  // She is shown before she is sent off, since Drive doesn't move a hidden tank. With the default
  // of 130 she halts at 140.
  seaBoss->object().show();
  InitActor(seaBoss, Side::Right);
  S2_OffChain(seaBoss);
  MoveToTarget(seaBoss, static_cast<float>(valueEnemyLeaderMove + 10));
}

void LevelIntroTutorial::S2_StatusPtc(bool status) {
  if (!ptcWave) return;
  ptcWave->object().setActive(status);
  status ? ptcWave->play() : ptcWave->stop();
}

void LevelIntroTutorial::S2_EnemyLeaderTalk() {
  PlayAnimTank(enemyLeader, Talking);
  StartChat(spEnemy, [this] { S2_StopTalkEnemyLeader(); });
  SetEndInSequend(obAction2, true);
}

void LevelIntroTutorial::S2_StopTalkEnemyLeader() {
  enemyLeader->OnIdle();
}

// The player can't skip what the Duchess says, as she suffers no interruption.
void LevelIntroTutorial::S2_SeaBossTalk() {
  PlayAnimTank(seaBoss, Talking);
  StartChat(spSeaBoss, [this] { S2_StopTalkSeaBoss(); });
  // Passing false also hides a button that an earlier line may have left on the screen.
  SetEndInSequend(obAction2, false);
}

void LevelIntroTutorial::S2_StopTalkSeaBoss() {
  PlayAnimTank(seaBoss, "Idle");  // her own OnIdle does nothing during a story
}

void LevelIntroTutorial::S2_HeroTalk() {
  PlayAnimTank(tankHero, Talking);
  StartChat(spHero, [this] { S2_StopTalkHero(); });
  SetEndInSequend(obAction2, true);
}

void LevelIntroTutorial::S2_StopTalkHero() {
  tankHero->OnIdle();
}

void LevelIntroTutorial::S2_MoveRight(const Tank& tank) {
  MoveToTarget(tank, static_cast<float>(valueReturn));
}

// The sergeant can't swim, so he leaps on board and is carried.
void LevelIntroTutorial::S2_ComeAboard() {
  constexpr engine::Vec2 Deck{-6.5f, 6.2f};
  engine::Object& rider = enemyLeader->object();
  // The bodies leave the simulation first, or physics would pull at him while the tween moves him.
  for (engine::Body* const part : rider.allBelow<engine::Body>()) part->setSimulated(false);
  // The landing place is worked out once, now: with her at (140, 0) it is (133.5, 6.2). She must
  // stand still until he lands, so S2_SeaBossMoveRight belongs after the 0.8 of the leap. Only
  // from then on, as her child, does he move along with her.
  engine::tween::jump(rider, seaBoss->object().position() + Deck, 5, 1, 0.8f).onComplete([this, &rider] {
    rider.setParent(&seaBoss->object());
  });
}

void LevelIntroTutorial::S2_EnemyLeaderMoveRight() {
  S2_MoveRight(enemyLeader);
}

void LevelIntroTutorial::S2_SeaBossMoveRight() {
  S2_MoveRight(seaBoss);
}

void LevelIntroTutorial::S2_SoundSeaBossLaught() {
  audio().PlaySFXTalk(EAudioClip::SeaBossLaugh);
}
