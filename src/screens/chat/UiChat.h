#pragma once

#include "engine/animation/Tween.h"
#include "framework/ui/UIBase.h"

namespace engine {
class InputField;
class Label;
class Scroll;
}
class HoldChat;
class PopupChatList;
struct DataChat;

// The tab of one room.
struct BtnTabChat {
  DESCRIBED(BtnTabChat)
  engine::Ref<engine::Button> btn;
  engine::Ref<engine::Label> txt;

  std::string Id;  // under which the player's messages on it are counted
};

// The global room of one language and channel, and the room of the player's guild.
class UiChat : public UIBase {
  DESCRIBED(UiChat)

  engine::Ref<engine::InputField> inputChat;
  engine::Ref<engine::Button> btnSend, btnChannel;
  BtnTabChat btnTabGlobal, btnTabGuild;
  std::vector<std::string> spBtnTab;  // 0: normal; 1: selected
  engine::Ref<HoldChat> chatPf;
  engine::Ref<engine::Object> holdActiveChat, objEmpty;
  engine::Ref<engine::Scroll> scroll;
  engine::Ref<PopupChatList> popupChatList;

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;
  void Hide(bool hasShowOutAnim = false) override;
  void onFrame() override;

  // One more row below the others. It isn't in the room's list, so it lasts until the rows are next filled.
  void SpawnNewChat(const DataChat& chat);
  // A message of the player, as the database keeps it.
  static std::string GetDataMessage(const std::string& mess);
  // Each tab counts what the player has sent on it lately, and takes no more once that is too much.
  static void CountChat(const std::string& id);
  static bool CheckSpamChat(const std::string& id);

 private:
  void ListenGlobal();
  void FollowGuild();
  void CheckMembership();
  void OnListenNewChatGlobal(const DataChat* chat);
  void OnListenNewChatGuild(const DataChat* chat);
  void NoteNews(const DataChat* chat);
  void OnClickTabGlobal() { OpenTab(btnTabGlobal); }
  void OnClickTabGuild() { OpenTab(btnTabGuild); }
  void OpenTab(const BtnTabChat& tab);
  bool IsGlobal() const { return curTab == &btnTabGlobal; }
  void InitListChat();
  void MoveLastMessage();
  void moveLast();
  engine::Routine waitNDo(float dur, std::function<void()> cb);

  void OnClickSend();
  void OnClickEnterChat();
  engine::Routine ie_processSpamChat();

  const BtnTabChat* curTab = &btnTabGlobal;
  int guildId = 0;  // whose room is heard
  std::vector<engine::Ref<HoldChat>> listChat;
  bool hasNews = false, hasOwnNews = false;  // since the rows were last filled
  double timeSend = 0;                       // seconds of real time
  bool isInitScroll = false;
  engine::RoutineHandle spamDecay, firstScroll;
  engine::Tween tw_move;
};
