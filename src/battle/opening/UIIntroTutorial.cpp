/*
 * Types out the story's titles and chat lines letter by letter and tells the caller when a line is
 * whole. Titles and chat both go through ShowFadeString, which holds a single running tween and a
 * single pending callback. A click on one button completes the text and runs that callback; a
 * click on the other hides it and runs the step callback left by SetPauseStep.
 */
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
  if (btNextStep) btNextStep->clicked.add(this, &UIIntroTutorial::OnClickNextStep);
  if (btNextTextRun) btNextTextRun->clicked.add(this, &UIIntroTutorial::OnClickNextTextRun);
}

void UIIntroTutorial::ShowTitle(std::string_view key) {
  if (objTitle) objTitle->show();
  if (!key.empty()) ShowFadeString(*txTitle, Localized(key), -1, {});
}

void UIIntroTutorial::HideTitle() {
  if (objTitle) objTitle->hide();
}

void UIIntroTutorial::StartChat(std::shared_ptr<engine::Picture> sp, std::function<void()> onDone) {
  if (imSpChat) imSpChat->setPicture(std::move(sp));
  StartChat(engine::format("intut_{0}", ++_valueKey), std::move(onDone));
}

void UIIntroTutorial::StartChat(std::string_view key, std::function<void()> onDone) {
  if (objChat) objChat->show();
  ShowFadeString(*txChat, Localized(key), -1, std::move(onDone));
  // Shown only after ShowFadeString, because completing the former text in there hides this
  // button.
  if (btNextTextRun) btNextTextRun->object().show();
}

void UIIntroTutorial::HideChat() {
  if (objChat) objChat->hide();
  if (btNextStep) btNextStep->object().hide();
  if (btNextTextRun) btNextTextRun->object().hide();
}

void UIIntroTutorial::SetPauseStep(std::function<void()> onClick, bool isSetButton) {
  if (btNextStep) btNextStep->object().setActive(isSetButton);
  actionClickNextStep = std::move(onClick);
}

void UIIntroTutorial::OnClickNextStep() {
  if (btNextStep) btNextStep->object().hide();
  // The callback is taken out before it runs, as the step it starts may store the next one through
  // SetPauseStep, and clearing afterwards would lose that.
  if (const auto next = std::exchange(actionClickNextStep, {})) next();
}

void UIIntroTutorial::ShowFadeString(engine::Label& tx, std::string str, float timeShow, std::function<void()> onDone) {
  engine::tween::complete(tx);  // a line that is cut short by the next still ends
  actionOnDoneShowChat = onDone;
  tx.setText(std::move(str));
  tx.showLetters(0);
  twTextRun = engine::tween::letters(tx, timeShow == -1 ? timeChatFade : timeShow).onComplete([this, onDone] {
    if (onDone) onDone();
    if (btNextTextRun) btNextTextRun->object().hide();
  });
}

void UIIntroTutorial::OnClickNextTextRun() {
  // The tween is stopped here instead of completed, so the rest of its ending is done by hand: all
  // letters, the button and the callback.
  twTextRun.stop();
  txChat->showLetters(-1);
  if (btNextTextRun) btNextTextRun->object().hide();
  if (const auto done = std::exchange(actionOnDoneShowChat, {})) done();
}
