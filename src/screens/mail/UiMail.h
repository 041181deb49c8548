#pragma once

#include "framework/ui/UIBase.h"
#include "records/tables/DB_Mail.h"

namespace engine {
class Image;
class Label;
}
class ListResUi;

// A mail in the list.
class MailLeftBtn : public engine::Component {
  DESCRIBED(MailLeftBtn)

  engine::Ref<engine::Button> btn;
  engine::Ref<engine::Object> noti;
  engine::Ref<engine::Image> icon;
  engine::Ref<engine::Label> txtDes;

  DB_Mail data;
  void Init(const DB_Mail& mail);
  void SetNoti();
};

// The mail box: the list on the left, those with gifts first, and the chosen mail on the right, which counts as read.
class UiMail : public UIBase {
  DESCRIBED(UiMail)

  engine::Ref<engine::Label> txtTitle, txtDes;
  engine::Ref<ListResUi> listReward;
  engine::Ref<MailLeftBtn> btnLeftPf;
  engine::Ref<engine::Object> holdAllBtnLeft;
  engine::Ref<engine::Button> btnClaim, btnClaimAll, btnDelete, btnDeleteAll;
  engine::Ref<engine::Object> objLetter;  // all of the chosen mail, with its buttons
  engine::Ref<engine::Object> objEmpty;
  std::vector<std::string> spBtnLeft;  // normal, selected

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;

 private:
  void ShowList(const std::vector<DB_Mail>& mails);
  void ShowLetter();
  void OnClickMail(const MailLeftBtn& n);
  void OnClaim();
  void OnClaimAll();
  void OnDelete();
  void OnDeleteAll();

  std::vector<engine::Ref<MailLeftBtn>> listBtnLeft;
  DB_Mail current;
};
