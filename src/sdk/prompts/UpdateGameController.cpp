/*
 * Shows a prompt for an update and leads the player to a link or to the store. showUpdate puts up
 * the texts and keeps the status and both targets, which onUpdate reads when the button is
 * pressed. The prompt and its parent are shown and hidden together.
 */
#include "sdk/prompts/UpdateGameController.h"

#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/Text.h"
#include "framework/ui/TextMutil.h"
#include "sdk/app/GameHelper.h"

DESCRIBE(UpdateGameController, engine::Component, txtTitle, txtDes, btClose, btUpdate)

namespace {

constexpr int Optional = 1, Forced = 2;
constexpr std::size_t ShortestText = 4;

void Replace(engine::Label& label, const std::string& text) {
  if (engine::characters(text).size() < ShortestText) return;
  // The key is emptied only when a new text really replaces the authored one.
  if (const auto authored = label.object().get<TextMutil>()) authored->key.clear();
  label.setText(text);
}

}

void UpdateGameController::onStarted() {
  btClose->clicked.add(this, &UpdateGameController::onClose);
  btUpdate->clicked.add(this, &UpdateGameController::onUpdate);
}

void UpdateGameController::showUpdate(int status, const std::string& gameid, const std::string& link,
                                      const std::string& title, const std::string& des) {
  object().parent()->show();
  object().show();
  // Set on every call, so the close button comes back if an earlier call had hidden it.
  btClose->object().setActive(status != Forced);
  Replace(*txtTitle, title);
  Replace(*txtDes, des);
  statusUpdate = status;
  gameidUpdate = gameid;
  linkUpdate = link;
}

void UpdateGameController::onClose() {
  object().hide();
  object().parent()->hide();
}

void UpdateGameController::onUpdate() {
  // Only status 1 closes the prompt here. A required update leaves it standing, so the player
  // finds it again on coming back without having updated.
  if (statusUpdate == Optional) onClose();
  // A link of fewer than four bytes counts as none, and the store is opened instead.
  if (linkUpdate.size() >= ShortestText) {
    GameHelper::gotoLink(linkUpdate);
  } else {
    GameHelper::gotoStore(gameidUpdate);
  }
}
