#pragma once

#include <memory>
#include <vector>

#include "battle/levels/LevelBase.h"
#include "records/enums/Sounds.h"
#include "records/saved/DataUnit.h"

class BaseController;
class BaseTank;
class SequenceAppend;
class UIIntroTutorial;
namespace engine {
class Particles;
class Picture;
class Skeleton;
}

// The opening, which a new player gets in place of the first level. Two armies meet (stage 0) and their leaders talk
// (stage 1); the player learns the controls against two enemies; a closing scene (stage 2) leads to the first win.
// This class has the steps of the story, and the level's template says in which order they come, and when.
class LevelIntroTutorial : public LevelBase {
  DESCRIBED(LevelIntroTutorial)

  using Tank = engine::Ref<BaseTank>;
  using Portrait = std::shared_ptr<engine::Picture>;

  engine::Ref<engine::Object> point1, point2;  // where the camera looks at the left and at the right army
  engine::Ref<SequenceAppend> obAction0, obAction1, obAction2;  // the stages; each runs when it is shown
  Portrait spHero, spSeaBoss, spEnemy, spAllyLeader;
  std::int16_t idBackground = 0;
  Tank tankHero;
  std::vector<Tank> tankLeftDemos, tankRightDemos;  // the armies; the first of each is its leader
  engine::Ref<engine::Skeleton> comLeft;            // the left army's base, with a door
  std::vector<Tank> tankEnemyGamePlay;              // the two that the player fights
  Tank enemyLeader, seaBoss;                        // of the closing scene
  engine::Ref<engine::Particles> ptcWave;           // announces the sea boss
  int valueEnemyLeaderMove = 130;                   // the sea boss stops 10 behind this x
  int valueHeroStop = 80;                           // the closing scene begins when the player is here
  int valueReturn = 350;                            // and its tanks leave for this x

  bool IsCanEndTut = false;  // the player's part is over

  void InitLevel() override;
  void OnEndGame(bool isWinGame, const std::string& where) override;
  void ShootAllSkill();

  // ---- Stage 0: the armies
  void S0_ShowCutScene();
  void S0_InitCharacter();
  void S0_FocusMainGame();
  void S0_FollowAllyLeader();
  void S0_ZoomOutToTeamLeft();
  void S0_ZoomOutToTeamRight();
  void S0_ZoomInHero();
  void S0_AllyLeaderMoveRight();
  void S0_AllyLeaderMoveLeft();
  void S0_TeamLeftMoveRight();
  void S0_SetActiveAllyLeader();
  void S0_SetActiveTeamLeft();
  void S0_SetActiveTeamRight();
  void S0_NextToState1();

  // ---- Stage 1: the leaders talk
  void S1_AllyLeaderTalk();
  void S1_ShowPopUpChatAllyLeader();
  void S1_StopTalkAllyLeader();
  void S1_EnemyLeaderTalk();
  void S1_ShowChatEnemyLeader();
  void S1_StopTalkEnemyLeader();
  void S1_HeroTalk();
  void S1_HeroStopTalk();
  void S1_SoundHaha();
  void S1_SoundHeroTalk();
  void S1_SoundAllyLeaderTalk();
  void S1_ShowTitle();
  void S1_HidePopUpChat();
  void S1_HidePopupTitle();
  void S1_TeamAllyLeaderMoveLeft();
  void S1_TeamEnemyLeaderMoveRight();
  void S1_HideChar();
  void S1_OpenDoor();
  void S1_CloseDoor();
  void S1_FocusMe();
  void S1_NextStateGamePlay();

  // ---- Stage 2: the closing scene
  void S2_CallSeaBoss();
  void S2_StatusPtc(bool status);
  void S2_EnemyLeaderTalk();
  void S2_StopTalkEnemyLeader();
  void S2_SeaBossTalk();
  void S2_StopTalkSeaBoss();
  void S2_HeroTalk();
  void S2_StopTalkHero();
  void S2_ComeAboard();
  void S2_EnemyLeaderMoveRight();
  void S2_SeaBossMoveRight();
  void S2_SoundSeaBossLaught();
  void EndStory();

  // ---- Voices and noises, for any stage
  void Sound_PlaySound1() { PlaySound(EAudioClip::intut_sound1); }
  void Sound_PlaySound2() { PlaySound(EAudioClip::intut_sound2); }
  void Sound_PlaySound3() { PlaySound(EAudioClip::intut_sound3); }
  void Sound_PlaySound4() { PlaySound(EAudioClip::intut_sound4); }
  void Sound_PlaySound5() { PlaySound(EAudioClip::intut_sound5); }
  void Sound_PlaySound6() { PlaySound(EAudioClip::intut_sound6); }

 private:
  enum class Side { Left, Right };
  void InitCharacter(const Tank& unit, Side side, int health, int damage, engine::Ref<BaseController> controller,
                     std::int16_t id);
  void InitActor(const Tank& unit, Side side, int health = 300, int damage = 20);
  void InitTeamLeft();
  void InitTeamRight();
  void MoveToTarget(const Tank& tank, float x);
  engine::Routine Drive(Tank tank, float x);
  static void PlayAnimTank(const Tank& tank, std::string_view anim);
  void StartChat(const Portrait& portrait, std::function<void()> onDone);
  void SetEndInSequend(const engine::Ref<SequenceAppend>& stage, bool isStopTalk);
  static void ObjActionSkip(SequenceAppend& stage);
  static void PlaySound(EAudioClip clip);
  void S2_MoveRight(const Tank& tank);
  void ShowStory(bool isStory);

  // ---- The player's part
  void InitPlayer();
  void InitEnemy(std::size_t which, int health, int damage);
  void OnEnemyBeKill();
  void UIGoContinue();
  void S2_InitEnemyLeader();
  static void S2_OffChain(const Tank& tank);
  void S2_RunFollowEnemyLeader();
  engine::Routine S2_WaitToChangeState3();
  void S2_EndStageGameplay();
  engine::Routine S2_ShowCutScene2();
  void LeaveScene();

  engine::Ref<UIIntroTutorial> uiIntroTutorial;
  engine::RoutineHandle corWaitToChangeState3;
};
