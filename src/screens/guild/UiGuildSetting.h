#pragma once

#include "screens/guild/GuildForm.h"

namespace engine {
class Image;
class Label;
}

// One of the ranks that a guild can ask of new members.
class BtnRequireRankGuild : public engine::Component {
  DESCRIBED(BtnRequireRankGuild)

  engine::Ref<engine::Button> btn;
  engine::Ref<engine::Image> imgRank;
  engine::Ref<engine::Label> txtRank;

  bool IsSetup = false;
};

// A panel of choices with one button that opens it and one that closes it.
struct DropDown {
  DESCRIBED(DropDown)
  engine::Ref<engine::Object> panel;
  engine::Ref<engine::Button> bntShowDown, bntShowUp;

  void SetOpen(bool isOpen) const;
};

// Changes the player's guild: its looks, and who may join.
class UiGuildSetting : public GuildForm {
  DESCRIBED(UiGuildSetting)

  engine::Ref<engine::Button> btnConfirm;
  std::vector<std::string> spBtnSelect;  // 0: normal; 1: selected

  DropDown opVerification;
  engine::Ref<engine::Label> txtVerification;
  std::vector<engine::Ref<engine::Button>> btnOpVerification;  // by EGuildVerification

  DropDown opRqRank;
  engine::Ref<engine::Label> txtRequireRank;
  engine::Ref<engine::Image> imgRequireRank;
  engine::Ref<BtnRequireRankGuild> btnRankPf;
  engine::Ref<engine::Object> holdRank;

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;

 private:
  void Open(const DropDown* wanted);  // and close the other one
  void ShowRanks();
  void OnClickOpVerification(EGuildVerification type);
  void OnClickRqRank(EMilitaryRank rank);
  void OnClickConfirm();
  void OnAnswer(EStatusMemberGuild answer);

  std::vector<engine::Ref<BtnRequireRankGuild>> listRank;
};
