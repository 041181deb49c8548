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

// The global room of one language and channel, and the room of the player's guild.
class UiChat : public UIBase {
  DESCRIBED(UiChat)

  engine::Ref<engine::InputField> inputChat;
  engine::Ref<engine::Button> btnSend, btnChannel, btnTabGlobal, btnTabGuild;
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
  enum class Tab { Global, Guild };

  void ListenGlobal();
  void FollowGuild();
  void CheckMembership();
  void OnListenNewChat(Tab room, const DataChat* chat);
  void OpenTab(Tab tab);
  void InitListChat();
  void MoveLastMessage();

  void OnClickSend();
  void OnClickEnterChat();
  std::string TabId() const;
  engine::Routine ie_processSpamChat();

  Tab curTab = Tab::Global;
  int guildId = 0;  // whose room is heard
  std::vector<engine::Ref<HoldChat>> listChat;
  bool hasNews = false, hasOwnNews = false;  // since the rows were last filled
  double timeSend = 0;                       // seconds of real time
  engine::RoutineHandle spamDecay;
  engine::Tween tw_move;
};
