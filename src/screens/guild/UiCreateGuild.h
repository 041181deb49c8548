/*
 * Declares the form for founding a guild, which adds a price, a create button and the steps behind
 * them to GuildForm.
 */
#pragma once

#include "screens/guild/GuildForm.h"

namespace engine {
class Label;
}

// Founds a guild, for gems.
class UiCreateGuild : public GuildForm {
  DESCRIBED(UiCreateGuild)

  engine::Ref<engine::Button> btnCreate;
  engine::Ref<engine::Label> txtPrice;
  // The same number is shown, checked against the wallet and sent with the request.
  int priceCreate = 500;

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;

 private:
  static DataGuild DefaultCreateData();
  void OnClickCreate();
  bool CanAfford() const;
  void OnConfirmCreate();
  void OnAnswer(EStatusMemberGuild answer);
};
