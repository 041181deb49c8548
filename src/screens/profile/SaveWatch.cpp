/*
 * Runs two routines from the start. One loops without end: it waits until a save is refused or
 * held back, then reminds the player and tries again until a save succeeds. The other waits for
 * the main screen and asks at most one question about data that is unread or lost.
 */
#include "screens/profile/SaveWatch.h"

#include "engine/Engine.h"
#include "engine/Files.h"
#include "engine/Time.h"
#include "framework/store/SaveLoadUtil.h"
#include "framework/ui/Toast.h"
#include "framework/ui/UIManager.h"
#include "widgets/UiConfirmation.h"

DESCRIBE(SaveWatch, engine::Component)

using engine::Files;

namespace {

bool isUnsaved() {
  return Files::refusal() || Files::isHeldBack();
}

std::string_view reason() {
  using enum engine::FileError::Reason;
  // A save held back is named first, even if there is a refusal as well.
  if (Files::isHeldBack()) return "save_unread";
  return Files::refusal() == Full ? "save_full" : Files::refusal() == Forbidden ? "save_forbidden" : "save_failed";
}

void ask(std::string_view question, std::function<void()> onYes) {
  const auto popup = UIManager::Instance()->ShowUI<UiConfirmation>(UIName::Confirmation);
  popup->SetDescription(question);
  popup->Init(std::move(onYes), {}, {});
}

}

void SaveWatch::onStarted() {
  start(TellOfRefusals());
  start(AskAboutLosses());
}

engine::Routine SaveWatch::TellOfRefusals() {
  constexpr float BetweenTries = 5, BetweenReminders = 60;  // seconds
  for (;;) {
    co_await engine::Until(isUnsaved);
    do {
      ShowToast(reason());
      const bool isHeldBack = Files::isHeldBack();
      const double next = engine::Time::real() + (isHeldBack ? BetweenReminders : BetweenTries);
      // The wait is 60 seconds for a save held back and 5 for another refusal. It ends early when
      // that state changes, so the next message fits the new one.
      co_await engine::Until([=] { return engine::Time::real() >= next || Files::isHeldBack() != isHeldBack; });
    } while (!engine::Engine::save());
    ShowToast("save_works");
  }
}

engine::Routine SaveWatch::AskAboutLosses() {
  co_await engine::Until([] { return UIManager::Instance() && UIManager::Instance()->GetUiActive(UIName::Main); });
  // Unread files come before lost data, and only one of the two questions is asked.
  if (SaveLoadUtil::HasUnreadFile()) {
    ask("ask_give_up_unread", &SaveLoadUtil::GiveUpUnreadFiles);
  } else if (SaveLoadUtil::HasLostData()) {
    ask("ask_look_for_copy", [] { UIManager::Instance()->ShowUI(UIName::Profile); });
  }
}
