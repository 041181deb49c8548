#pragma once

#include "battle/hud/UIGamePlay.h"
#include "engine/animation/Tween.h"

namespace engine {
class Image;
class Picture;
}

// The display of the opening: that of a battle, and for its story a title and a chat whose lines are typed out. One
// button skips the typing, another goes on to the next step. Panels and buttons are optional.
class UIIntroTutorial : public UIGamePlay {
  DESCRIBED(UIIntroTutorial)

  engine::Ref<engine::Object> gamePlay, intro;  // the level shows one of them at a time
  engine::Ref<engine::Object> objTitle;
  engine::Ref<engine::Label> txTitle;
  engine::Ref<engine::Object> objChat;
  engine::Ref<engine::Label> txChat;
  engine::Ref<engine::Image> imSpChat;  // who speaks; may be missing
  engine::Ref<engine::Button> btNextStep, btNextTextRun;
  float timeChatFade = 1;  // seconds in which a text is typed

  void Setup() override;

  void ShowTitle(std::string_view key);
  void HideTitle();
  // The next line of the story: "intut_1", "intut_2", and so on. The callback runs when it can be read whole.
  void StartChat(std::shared_ptr<engine::Picture> sp, std::function<void()> onDone);
  void StartChat(std::string_view key, std::function<void()> onDone);
  void HideChat();
  void SetPauseStep(std::function<void()> onClick, bool isSetButton);
  // A time of -1 is `timeChatFade`.
  void ShowFadeString(engine::Label& tx, std::string str, float timeShow, std::function<void()> onDone);

 private:
  void OnClickNextStep();
  void OnClickNextTextRun();

  int _valueKey = 0;  // lines that were begun
  engine::Tween twTextRun;
  std::function<void()> actionClickNextStep, actionOnDoneShowChat;
};
