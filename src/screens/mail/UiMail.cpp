/*
 * Lists the mails that MailManager has cached and shows the chosen one. Claims and deletions
 * change the manager first and then come back to RefreshUI, which sorts the list again, settles
 * which mail is chosen and redraws both sides. The choice is kept as a copy in current and found
 * again by its id, so it survives a new order or a new answer from the server.
 */
#include "screens/mail/UiMail.h"

#include "data/DataManager.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/MasterHelper.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Localized.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "quests/mail/MailManager.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/ButtonSprite.h"
#include "widgets/resources/ListResUi.h"
#include "widgets/Waiting.h"

DESCRIBE(MailLeftBtn, engine::Component, btn, noti, icon, txtDes)
DESCRIBE(UiMail, UIBase, txtTitle, txtDes, listReward, btnLeftPf, holdAllBtnLeft, btnClaim, btnClaimAll, btnDelete,
         btnDeleteAll, objLetter, objEmpty, spBtnLeft)

namespace {

MailManager& box() {
  return *MailManager::Instance();
}

// Stays true until MailManager counts the mail as claimed. The order of the list, the icon and the
// choice between the claim and delete buttons all rest on it.
bool holdsGifts(const DB_Mail& mail) {
  return !box().HasClaimMail(mail);
}

// A mail's texts as the player reads them.
std::string written(const DB_Mail& mail, const std::string& text) {
  return engine::escapeMarkup(MailManager::IsLocal(mail) ? LocalizedName(text) : text);
}

// The refresh comes even when there is nothing to pay, since the callers have already changed the
// box.
void grant(const std::vector<DataResource>& gifts) {
  if (!gifts.empty()) DataManager::Instance()->ReceiveRes(ETypeReceiveGiftt::fixed_ui, LogServer::Mail, gifts);
  UIManager::Instance()->RefreshUI();
}

}

void MailLeftBtn::Init(const DB_Mail& mail) {
  // A copy, because the vector that the row is drawn from is local to RefreshUI and is gone when
  // the row is clicked.
  data = mail;
  object().show();
  UIExtention::SetSprite(icon, box().GetIconMail(mail.idIconLeft, holdsGifts(mail)));
  txtDes->setText(written(mail, mail.desLeft));
  SetNoti();
}

void MailLeftBtn::SetNoti() {
  noti->setActive(box().HasNoti(data));
}

void UiMail::Setup() {
  UIBase::Setup();
  BindClick(btnClaim, this, &UiMail::OnClaim);
  BindClick(btnClaimAll, this, &UiMail::OnClaimAll);
  BindClick(btnDelete, this, &UiMail::OnDelete);
  BindClick(btnDeleteAll, this, &UiMail::OnDeleteAll);
}

void UiMail::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  // Forgets the choice of the last visit, so the screen opens on the first mail of the list. The
  // cached mails are drawn at once, and again when the server has answered.
  current = {};
  RefreshUI();
  Waiting::Begin();
  box().RequestMailServer([] {
    Waiting::End();
    UIManager::Instance()->RefreshUI();
  });
}

// Mails with gifts come first, and then the newest. The chosen one stays the same when that order changes.
void UiMail::RefreshUI() {
  const std::vector<DB_Mail>& arrived = box().lisCachetMail;
  std::vector<DB_Mail> mails(arrived.rbegin(), arrived.rend());
  // The range returned starts at the first mail without gifts, so it differs from begin() when at
  // least one mail has some. If A, B and C arrived in that order and only B has gifts, the
  // reversed C, B, A becomes B, C, A.
  const bool hasGifts = std::ranges::stable_partition(mails, holdsGifts).begin() != mails.begin();
  btnClaimAll->object().setActive(hasGifts);
  btnDeleteAll->object().setActive(!hasGifts && !mails.empty());
  objLetter->setActive(!mails.empty());
  objEmpty->setActive(mails.empty());
  if (!mails.empty()) {
    const auto chosen = std::ranges::find(mails, current.id, &DB_Mail::id);
    current = chosen == mails.end() ? mails.front() : *chosen;
    ShowLetter();
  }
  // Comes after ShowLetter, which marks the chosen mail as read, so that its row asks for the dot
  // in its new state.
  ShowList(mails);
}

void UiMail::ShowList(const std::vector<DB_Mail>& mails) {
  const std::size_t wired = listBtnLeft.size();
  MasterHelper::InitListObj(mails.size(), btnLeftPf, listBtnLeft, holdAllBtnLeft, [&](MailLeftBtn& row, std::size_t i) {
    // Binds the rows that this call has added, as the others already have their handler. With 3
    // rows before and 5 mails now, rows 3 and 4 are bound.
    if (i >= wired) BindClick(row.btn, this, [this, &row] { OnClickMail(row); });
    row.Init(mails[i]);
    SetButtonSprite(row.btn, spBtnLeft, mails[i].id == current.id);
  });
}

void UiMail::ShowLetter() {
  box().ReadMail(current);
  txtTitle->setText(written(current, current.title));
  txtDes->setText(written(current, current.des));
  listReward->object().setActive(holdsGifts(current));
  if (holdsGifts(current)) listReward->Init(current.gifts);
  btnClaim->object().setActive(holdsGifts(current));
  btnDelete->object().setActive(!holdsGifts(current));
}

// Home is refreshed before this screen, and its dot must know that the mail has been read.
void UiMail::OnClickMail(const MailLeftBtn& n) {
  current = n.data;
  box().ReadMail(current);
  UIManager::Instance()->RefreshUI();
}

void UiMail::OnClaim() {
  grant(box().ReceiveMail({current}));
}

void UiMail::OnClaimAll() {
  grant(box().ReceiveAllMail());
}

void UiMail::OnDelete() {
  box().DeleteMail({current});
  RefreshUI();  // reads the mail that is chosen next, before home asks for its dot
  UIManager::Instance()->RefreshUI();
}

// Gifts that are still in the box are claimed, not thrown away.
void UiMail::OnDeleteAll() {
  // The gifts are taken out before the mails are deleted, and granted last, so that the refresh in
  // grant() draws the emptied box.
  const std::vector<DataResource> gifts = box().ReceiveAllMail();
  box().DeleteAllMail();
  grant(gifts);
}
