#pragma once

#include "framework/ui/UIBase.h"
#include "records/saved/DataUser.h"

namespace engine {
class ReusedList;
}
class PlayerLook;

// Somebody who has asked to join, as a row.
class HoldUserRecruitmentInfoInGuild : public engine::Component {
  DESCRIBED(HoldUserRecruitmentInfoInGuild)

  engine::Ref<PlayerLook> look;
  engine::Ref<engine::Button> btnInfo, btnAcceptJoin, btnRejectJoin;

  std::shared_ptr<DataUser> data;
  bool IsSetup = false;

  void Init(std::shared_ptr<DataUser> applicant);
};

// Those who have asked to join the player's guild. Every member may look; the server knows who may decide.
class UiGuildRecruitment : public UIBase {
  DESCRIBED(UiGuildRecruitment)

  engine::Ref<engine::ReusedList> listApplicant;
  engine::Ref<engine::Object> objEmpty;

  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;

 private:
  void Bind(HoldUserRecruitmentInfoInGuild& row);
  void OnClickAccept(const DataUser& applicant);
  void OnClickReject(const DataUser& applicant);
  void OnAnswer(EStatusMemberGuild answer);

  bool isRequest = false;  // an answer is awaited
};
