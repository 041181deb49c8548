/*
 * Runs the chat's screen with its two tabs, the global room and the player's guild. Show starts
 * listening to both rooms and opens the global tab, and Hide stops all of it. Listeners only set
 * flags, and onFrame turns these into one filling of the rows from the lists that ChatManager
 * keeps. Sending passes several checks and then goes to the room of the open tab. The tab's Id is
 * also the key under which the sent messages are counted, so the limit holds for each room by
 * itself.
 */
#include "screens/chat/UiChat.h"

#include <mutex>

#include "data/DataManager.h"
#include "engine/interface/Button.h"
#include "engine/interface/InputField.h"
#include "engine/interface/Scroll.h"
#include "engine/Owned.h"
#include "engine/Time.h"
#include "framework/MasterHelper.h"
#include "framework/MGTime.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Localized.h"
#include "framework/ui/Toast.h"
#include "framework/ui/UIManager.h"
#include "screens/chat/HoldChat.h"
#include "screens/chat/PopupChatList.h"
#include "screens/guild/GuildScreens.h"
#include "social/chat/ChatManager.h"
#include "social/chat/FIRDatabase.h"
#include "social/guild/GuildManager.h"
#include "widgets/ButtonSprite.h"

DESCRIBE(BtnTabChat, void, btn, txt)
DESCRIBE(UiChat, UIBase, inputChat, btnSend, btnChannel, btnTabGlobal, btnTabGuild, spBtnTab, chatPf, holdActiveChat,
         objEmpty, scroll, popupChatList)

namespace {

constexpr int LIMIT_CHAT = 15;
constexpr char TAB_GLOBAL[] = "Tab_Global";
constexpr float BetweenSends = 2;  // seconds

// The recent messages that the player has sent on each tab.
engine::PerRun<std::map<std::string, int>> dicCountChat;
// Held by everything that reads or changes the counts.
std::mutex dicCountLock;

DataUser& me() {
  return DataManager::Instance()->GetMyInfo();
}

// Takes one off each tab's count and stops at 0. As ie_processSpamChat calls it every 2 seconds, a
// count of 15 is gone after about 30 seconds without sending.
void decayCounts() {
  const std::scoped_lock held(dicCountLock);
  for (auto& [tab, count] : *dicCountChat) count = std::max(count - 1, 0);
}

}

void UiChat::Setup() {
  UIBase::Setup();
  btnTabGlobal.Id = TAB_GLOBAL;
  BindClick(btnChannel, this, [this] { popupChatList->Show(); });
  BindClick(btnTabGlobal.btn, this, &UiChat::OnClickTabGlobal);
  BindClick(btnTabGuild.btn, this, &UiChat::OnClickTabGuild);
  BindClick(btnSend, this, &UiChat::OnClickSend);
  BindClick(popupChatList->btnEnterChannel, this, &UiChat::OnClickEnterChat);
  BindClick(popupChatList->btnClose, this, [this] { popupChatList->Hide(); });
  inputChat->submitted.add(this, &UiChat::OnClickSend);
}

void UiChat::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  popupChatList->Hide();
  ListenGlobal();
  FollowGuild();
  OnClickTabGlobal();
  spamDecay.stop();
  spamDecay = start(ie_processSpamChat());
}

void UiChat::RefreshUI() {
  // A refresh may come for many reasons. Listening starts anew only if the guild has changed.
  if (guildId != me().guildId) FollowGuild();
}

void UiChat::Hide(bool hasShowOutAnim) {
  ChatManager::Instance()->StopListenChatGlobal();
  ChatManager::Instance()->StopListenChatGuild();
  spamDecay.stop();
  firstScroll.stop();
  tw_move.stop();
  // moveLast switches scrolling off and leaves it to the end of the move to switch it on again. A
  // move that is cut short above would otherwise leave the list stuck.
  scroll->switchOn(true);
  UIBase::Hide(hasShowOutAnim);
}

// ---- Reading

void UiChat::ListenGlobal() {
  const auto chat = ChatManager::Instance();
  const auto room = std::ranges::find(chat->dbChannelChat, chat->CurIdLanguageChat(), &DB_ChannelChat::id);
  // A room that isn't in the list, such as one since removed, gets the international name.
  const std::string name = LocalizedName(room == chat->dbChannelChat.end() ? "International" : room->channel);
  btnTabGlobal.txt->setText(engine::format("{0} {1}", name, ChatManager::CurChannelChat()));
  chat->ListenChatGlobal(engine::owned(this, &UiChat::OnListenNewChatGlobal));
}

void UiChat::FollowGuild() {
  const auto chat = ChatManager::Instance();
  guildId = me().guildId;
  btnTabGuild.Id = std::to_string(guildId);
  btnTabGuild.btn->object().setActive(guildId > 0);
  if (guildId > 0) {
    chat->ListenChatGuild(guildId, engine::owned(this, &UiChat::OnListenNewChatGuild));
  } else {
    chat->StopListenChatGuild();
    // Otherwise the former guild's messages would stay in the list.
    chat->listChatGuild.Clear();
  }
  // The open guild tab has just lost its room or got another, so the player is taken to the global
  // one.
  if (!IsGlobal()) OnClickTabGlobal();
}

void UiChat::OnListenNewChatGlobal(const DataChat* chat) {
  // News for the tab that isn't open can be passed over, since OpenTab fills the rows from the
  // whole list.
  if (IsGlobal()) NoteNews(chat);
}

void UiChat::OnListenNewChatGuild(const DataChat* chat) {
  // A call without a message is taken as a sign that the room may be closed to the player.
  if (!chat) CheckMembership();
  if (!IsGlobal()) NoteNews(chat);
}

void UiChat::NoteNews(const DataChat* chat) {
  hasNews = true;
  // Keeps a true from an earlier message of the same frame.
  hasOwnNews |= chat && chat->userId == me().userId;
}

// A player who has been put out of his guild may learn it first here, from a room that he can't read.
void UiChat::CheckMembership() {
  const auto follow = [](EStatusMemberGuild answer) {
    if (answer != EStatusMemberGuild::WasKicked) return;
    ShowToast("was_kicked_guild");
    UIManager::Instance()->RefreshUI();
  };
  GuildManager::Instance()->RequestGuildInfo(guildId, whileShown(this, follow), false);
}

// A room reports all its messages one by one, so the rows are filled once a frame and not for each.
void UiChat::onFrame() {
  // The rows are filled before the move starts, because moveLast reads the furthest offset, which
  // has to include the new message.
  if (std::exchange(hasNews, false)) InitListChat();
  if (std::exchange(hasOwnNews, false)) MoveLastMessage();
}

void UiChat::OpenTab(const BtnTabChat& tab) {
  // Set first, as the buttons' pictures and the list below depend on it.
  curTab = &tab;
  for (const BtnTabChat* const any : {&btnTabGlobal, &btnTabGuild}) SetButtonSprite(any->btn, spBtnTab, any == curTab);
  btnChannel->object().setActive(IsGlobal());
  InitListChat();
  scroll->setOffset(scroll->furthest());
}

// A reader at the newest message stays with the newest. One who has scrolled back stays where he reads.
void UiChat::InitListChat() {
  const auto chat = ChatManager::Instance();
  const std::vector<DataChat> messages = (IsGlobal() ? chat->listChatGlobal : chat->listChatGuild).Copy();
  // Measured before the rows change, since new rows move the furthest offset. One unit of slack
  // allows for rounding: at 99.5 of 100 the reader is at the newest, at 90 he isn't.
  const bool isAtNewest = scroll->offset().y >= scroll->furthest().y - 1;
  objEmpty->setActive(messages.empty());
  MasterHelper::InitListObj(messages.size(), chatPf, listChat, holdActiveChat, [&](HoldChat& row, std::size_t i) {
    row.object().show();
    row.Init(messages[i]);
  });
  if (isAtNewest) scroll->setOffset(scroll->furthest());
}

void UiChat::SpawnNewChat(const DataChat& chat) {
  const auto isShown = [](const engine::Ref<HoldChat>& row) { return row->object().active(); };
  // The rows in use stand first in the list, so their number is the place of the new one. With 3
  // shown, rows 0 to 2 keep their text and row 3 is filled.
  const auto place = static_cast<std::size_t>(std::ranges::count_if(listChat, isShown));
  objEmpty->hide();
  MasterHelper::InitListObj(place + 1, chatPf, listChat, holdActiveChat, [&](HoldChat& row, std::size_t i) {
    row.object().show();
    if (i == place) row.Init(chat);
  });
}

// The first time, the room's earlier messages may still be coming in.
void UiChat::MoveLastMessage() {
  constexpr float UntilFilled = 0.2f;  // seconds
  // The flag is set by the first call, which waits. Later calls move at once.
  if (std::exchange(isInitScroll, true)) return moveLast();
  firstScroll = start(waitNDo(UntilFilled, [this] { moveLast(); }));
}

engine::Routine UiChat::waitNDo(float dur, std::function<void()> cb) {
  co_await engine::Seconds(dur);
  cb();
}

void UiChat::moveLast() {
  constexpr float Way = 0.3f;  // seconds
  tw_move.stop();
  // Dragging would work against the move, so scrolling is off until it ends.
  scroll->switchOn(false);
  tw_move = engine::tween::value(*this, scroll->offset().y, scroll->furthest().y, Way,
                                 [this](float y) { scroll->setOffset({0, y}); });
  tw_move.onComplete([this] { scroll->switchOn(true); });
}

// ---- Writing

void UiChat::OnClickSend() {
  // Each check returns before the input is cleared, so a refused text stays there to be sent
  // again.
  if (!FIRDatabase::Instance()->IsConnected()) return ShowToast("not_internet");
  if (inputChat->written().empty()) return ShowToast("not_empty");
  if (engine::Time::real() - timeSend < BetweenSends) return ShowToast("wait_seconds");
  if (CheckSpamChat(curTab->Id)) return ShowToast("not_spamNwait");
  // The guild has changed since this tab was set up. Nothing is sent, so the text can't end up in
  // the former guild's room.
  if (!IsGlobal() && guildId != me().guildId) return FollowGuild();

  const auto chat = ChatManager::Instance();
  const std::string json = GetDataMessage(inputChat->written());
  IsGlobal() ? chat->PushDataChatGlobal(json) : chat->PushDataChatGuild(guildId, json);
  inputChat->setText("");
  CountChat(curTab->Id);
  timeSend = engine::Time::real();
}

std::string UiChat::GetDataMessage(const std::string& mess) {
  DataChat message = DataChat::From(me(), MGTime::GetUtcTime());
  message.message = mess;
  return engine::toJsonText(message);
}

void UiChat::CountChat(const std::string& id) {
  const std::scoped_lock held(dicCountLock);
  ++(*dicCountChat)[id];
}
bool UiChat::CheckSpamChat(const std::string& id) {
  const std::scoped_lock held(dicCountLock);
  // A tab without any sending yet gets an entry of 0 here.
  return (*dicCountChat)[id] >= LIMIT_CHAT;
}

engine::Routine UiChat::ie_processSpamChat() {
  // Has no end of its own. Hide stops it, and Show stops an earlier one before it starts another.
  for (;;) {
    decayCounts();
    co_await engine::Seconds(BetweenSends);
  }
}

void UiChat::OnClickEnterChat() {
  const std::string input = popupChatList->inputChannel->written();
  if (input.empty()) return ShowToast("not_empty");
  // Text that isn't a number counts as 0 and so becomes channel 1. A number above the last channel
  // becomes the last.
  const int channel = std::clamp(engine::readWhole(input).value_or(0), 1, ChatManager::cfChannelChatAmount);
  const bool isSameRoom = popupChatList->curLang == ChatManager::Instance()->CurIdLanguageChat();
  if (isSameRoom && channel == ChatManager::CurChannelChat()) return ShowToast("u_in_channel");
  ShowToast("request_success");
  // Room and channel are both set before ListenGlobal, which reads them for the tab's title.
  ChatManager::SetCurIdLanguageChat(popupChatList->curLang);
  ChatManager::CurChannelChat = channel;
  ListenGlobal();
  OnClickTabGlobal();
  popupChatList->Hide();
}
