#include "battle/opening/UIIntroTutorial.h"

#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/Text.h"
#include "framework/ui/Localized.h"

DESCRIBE(UIIntroTutorial, UIGamePlay, gamePlay, intro, objTitle, txTitle, objChat, txChat, imSpChat, btNextStep,
         btNextTextRun, timeChatFade)

void UIIntroTutorial::Setup() {
  UIGamePlay::Setup();
  HideChat();
  btNextStep->clicked.add(this, &UIIntroTutorial::OnClickNextStep);
  btNextTextRun->clicked.add(this, &UIIntroTutorial::OnClickNextTextRun);
}

void UIIntroTutorial::ShowTitle(std::string_view key) {
  objTitle->show();
  if (!key.empty()) ShowFadeString(*txTitle, Localized(key), -1, {});
}

void UIIntroTutorial::HideTitle() {
  objTitle->hide();
}

void UIIntroTutorial::StartChat(std::shared_ptr<engine::Picture> sp, std::function<void()> onDone) {
  if (imSpChat) imSpChat->setPicture(std::move(sp));
  StartChat(engine::format("intut_{0}", ++_valueKey), std::move(onDone));
}

void UIIntroTutorial::StartChat(std::string_view key, std::function<void()> onDone) {
  objChat->show();
  ShowFadeString(*txChat, Localized(key), -1, std::move(onDone));
  btNextTextRun->object().show();
}

void UIIntroTutorial::HideChat() {
  objChat->hide();
  btNextStep->object().hide();
  btNextTextRun->object().hide();
}

void UIIntroTutorial::SetPauseStep(std::function<void()> onClick, bool isSetButton) {
  btNextStep->object().setActive(isSetButton);
  actionClickNextStep = std::move(onClick);
}

void UIIntroTutorial::OnClickNextStep() {
  btNextStep->object().hide();
  if (const auto next = std::exchange(actionClickNextStep, {})) next();
}

void UIIntroTutorial::ShowFadeString(engine::Label& tx, std::string str, float timeShow, std::function<void()> onDone) {
  engine::tween::complete(tx);  // a line that is cut short by the next still ends
  actionOnDoneShowChat = onDone;
  tx.setText(std::move(str));
  tx.showLetters(0);
  twTextRun = engine::tween::letters(tx, timeShow == -1 ? timeChatFade : timeShow).onComplete([this, onDone] {
    if (onDone) onDone();
    btNextTextRun->object().hide();
  });
}

void UIIntroTutorial::OnClickNextTextRun() {
  twTextRun.stop();
  txChat->showLetters(-1);
  btNextTextRun->object().hide();
  if (const auto done = std::exchange(actionOnDoneShowChat, {})) done();
}
