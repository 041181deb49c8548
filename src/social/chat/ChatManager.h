#pragma once

#include <map>

#include "data/Setting.h"
#include "framework/Singleton.h"
#include "social/chat/ChatList.h"

// The chat's rooms: where they lie in the realtime database, what has been heard in them, and keeping them short. The
// game server has no part in it.
class ChatManager : public master::Singleton<ChatManager> {
  DESCRIBED(ChatManager)
 public:
  using OnChat = std::function<void(const DataChat*)>;  // nothing for a message or a room that can't be read

  static constexpr int cfChannelChatAmount = 100;  // in each language room
  static constexpr Setting<int> cfLimitChatAmount{"cf_chat_amount", 150};
  static int cfLimitChatGlobal() { return cfLimitChatAmount(); }
  static int cfLimitChatGuild() { return cfLimitChatAmount(); }
  static int cfLimitChatFriend() { return cfLimitChatAmount(); }
  static constexpr Setting<std::string> cfVerChat{"cf_ver_chat", "0_0_1,0_0_1,0_0_1"};
  static constexpr Setting<int> CurChannelChat{"cur_channel_chat", 1};
  static bool cfEnableChat();
  static void SetCfEnableChat(bool value);

  std::vector<DB_ChannelChat> dbChannelChat;

  ChatList listChatGlobal, listChatGuild;
  std::map<std::string, ChatList> dicChatFriend;  // by the other player's id

  void onCreated() override;

  // The versions of the global, guild and private paths, with commas between. A new one leaves the old rooms behind.
  void SetCfVersionChat(const std::string& cfVer);
  const std::string& cfVerChatGlobal() const { return _cfVersionChat.at(0); }
  const std::string& cfVerChatGuild() const { return _cfVersionChat.at(1); }
  const std::string& cfVerChatFriend() const { return _cfVersionChat.at(2); }
  // At first, the room of the device's country.
  int CurIdLanguageChat() const;
  static void SetCurIdLanguageChat(int id);

  std::string getDatabaseGlobalChatName() const;
  std::string getDatabaseGuildChatName(int guildId) const;
  std::string getDbFriendChatName(const std::string& userId1, const std::string& userId2) const;

  // Listening ends what was listened to before, and forgets its messages if that was another room.
  void ListenChatGlobal(OnChat cb);
  void ListenChatGuild(int guildId, OnChat cb);
  void StopListenChatGlobal();
  void StopListenChatGuild();
  void PushDataChatGlobal(const std::string& json) const;
  void PushDataChatGuild(int guildId, const std::string& json) const;

  void listenFriendChat(const std::string& userId, OnChat cb);
  void AutoDeleteChatFriendOnMaximum();

 private:
  void Listen(ChatList& list, std::string& heardPath, const std::string& path, int (*limit)(), OnChat cb);

  std::vector<std::string> _cfVersionChat;
  std::string globalPath, guildPath;  // whose messages the two lists hold
};
