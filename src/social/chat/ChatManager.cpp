/*
 * Builds the database path of a chat room and ties it to the messages heard there. A path is made
 * of a room kind, a version and the room's own ids, so SetCfVersionChat has to split the versions
 * before a path can be built; onCreated sees to that. In the global and guild rooms, a report from
 * FIRDatabase is parsed, put in the room's list and may cause old messages to be deleted, and only
 * then does the caller's callback hear it. In private chats the callback comes first and the
 * trimming after it.
 */
#include "social/chat/ChatManager.h"

#include "data/DataManager.h"
#include "engine/Owned.h"
#include "framework/MasterHelper.h"
#include "sdk/app/GameHelper.h"
#include "social/chat/FIRDatabase.h"

DESCRIBE(ChatManager, engine::Component, dbChannelChat)

namespace {

constexpr char FB_CHAT_GLOBAl[] = "Chat_Global", FB_CHAT_GUILD[] = "Chat_Guild", FB_CHAT_FRIEND[] = "Chat_Friend";
constexpr char KeyEnabled[] = "cf_enable_chat", KeyLanguage[] = "current_lang_chat";

void logError(const std::string& error) {
  engine::Log::warning("the chat's database: " + error);
}

void listenTo(const std::string& path, ChatManager::OnChat cb, FIRDatabase::Fallback fallback = logError) {
  const auto read = [cb = std::move(cb)](const std::string& key, const std::string& json) {
    const auto chat = json.empty() ? nullptr : MasterHelper::JsonDeserialize<std::shared_ptr<DataChat>>(json);
    if (chat) chat->key = key;
    // The message lives only as long as this call, so a callback that wants to keep it must copy
    // it.
    cb(chat.get());
  };
  FIRDatabase::Instance()->ListenChildAdd(path, "time", read, std::move(fallback));
}

void deleteDatabase(const std::string& path) {
  FIRDatabase::Instance()->DeleteDatabase(path, {}, logError);
}

// Whichever device first finds a room full deletes its oldest messages for everybody.
void autoClearChat(ChatList& list, int limitChat, int count, const std::string& dbName) {
  // A message with key k in Chat_Guild/0_0_1/7 is deleted at Chat_Guild/0_0_1/7/k.
  for (const std::string& key : list.TakeOldest(limitChat, count)) deleteDatabase(dbName + "/" + key);
}

}

void ChatManager::onCreated() {
  Singleton::onCreated();
  // Passing the stored text back in writes nothing, but it fills _cfVersionChat, without which the
  // at() calls in the path builders would throw.
  SetCfVersionChat(cfVerChat());
}

bool ChatManager::cfEnableChat() {
  return PrefsBase::getInt(KeyEnabled, 1) == 1;
}
void ChatManager::SetCfEnableChat(bool value) {
  PrefsBase::setInt(KeyEnabled, value);
}

// ---- Rooms

void ChatManager::SetCfVersionChat(const std::string& cfVer) {
  if (cfVer != cfVerChat()) cfVerChat = cfVer;
  constexpr std::size_t Paths = 3;
  _cfVersionChat = engine::fieldsOf(cfVer, ',');
  // One missing field resets all three: "0_0_2,0_0_2" gives 0_0_1 for each room kind, while the
  // stored setting keeps the text as it came.
  if (_cfVersionChat.size() < Paths) _cfVersionChat.assign(Paths, "0_0_1");
}

int ChatManager::CurIdLanguageChat() const {
  // A negative number means that no room was chosen yet. The room found here is stored, so a later
  // change of country doesn't move the player.
  if (PrefsBase::getInt(KeyLanguage, -1) < 0) {
    const std::string& code = GameHelper::Instance().countryCode;
    const std::string country = code.empty() ? "default" : engine::lowerCase(code);
    // Whole codes are compared: "de" is a part of "default".
    const auto room = std::ranges::find_if(
        dbChannelChat, [&](const DB_ChannelChat& any) { return engine::hasField(any.country, ',', country); });
    // What is stored is the position in dbChannelChat, not the row's own id: a match in the third
    // row stores 2. Without a match it is the first room.
    SetCurIdLanguageChat(room == dbChannelChat.end() ? 0 : static_cast<int>(room - dbChannelChat.begin()));
  }
  return PrefsBase::getInt(KeyLanguage, 0);
}
void ChatManager::SetCurIdLanguageChat(int id) {
  PrefsBase::setInt(KeyLanguage, id);
}

std::string ChatManager::getDatabaseGlobalChatName() const {
  return engine::format("{0}/{1}/{2}/{3}", FB_CHAT_GLOBAl, cfVerChatGlobal(), CurIdLanguageChat(), CurChannelChat());
}
std::string ChatManager::getDatabaseGuildChatName(int guildId) const {
  return engine::format("{0}/{1}/{2}", FB_CHAT_GUILD, cfVerChatGuild(), guildId);
}
std::string ChatManager::getDbFriendChatName(const std::string& userId1, const std::string& userId2) const {
  // Sorting the ids leads both players to the same path. They compare as text, so "5" is greater
  // than "17" and the path ends in 517 whoever asks.
  const auto [smaller, greater] = std::minmax(userId1, userId2);
  return engine::format("{0}/{1}/{2}{3}", FB_CHAT_FRIEND, cfVerChatFriend(), greater, smaller);
}

// ---- Messages

void ChatManager::Listen(ChatList& list, std::string& heardPath, const std::string& path, int (*limit)(), OnChat cb) {
  FIRDatabase::Instance()->StopListenChildAdd(heardPath);
  // heardPath takes the new path and gives back the former one, so the list survives when the same
  // room is listened to again.
  if (std::exchange(heardPath, path) != path) list.Clear();
  const auto hear = [&list, path, limit, cb](const DataChat* chat) {
    if (chat) {
      list.addListChat(*chat);
      // The limit is read anew for each message, so a changed setting works without listening
      // again. A limit of 150 asks for 75 messages to go.
      autoClearChat(list, limit(), limit() / 2, path);
    }
    if (cb) cb(chat);
  };
  // A room that the database closes to the player is no longer his to read.
  const auto lose = [&list, cb](const std::string& error) {
    logError(error);
    list.Clear();
    if (cb) cb(nullptr);
  };
  listenTo(path, engine::owned(this, hear), engine::owned(this, lose));
}

void ChatManager::ListenChatGlobal(OnChat cb) {
  Listen(listChatGlobal, globalPath, getDatabaseGlobalChatName(), cfLimitChatGlobal, std::move(cb));
}
void ChatManager::ListenChatGuild(int guildId, OnChat cb) {
  Listen(listChatGuild, guildPath, getDatabaseGuildChatName(guildId), cfLimitChatGuild, std::move(cb));
}

void ChatManager::StopListenChatGlobal() {
  // globalPath stays set, so listening to the same room later still finds its messages in the
  // list.
  FIRDatabase::Instance()->StopListenChildAdd(globalPath);
}
void ChatManager::StopListenChatGuild() {
  FIRDatabase::Instance()->StopListenChildAdd(guildPath);
}

void ChatManager::PushDataChatGlobal(const std::string& json) const {
  // The path comes from the present settings rather than globalPath: after a change of channel, a
  // push goes to the new room even before it is listened to. A failed push is not reported.
  FIRDatabase::Instance()->PushData(getDatabaseGlobalChatName(), json, {}, {});
}
void ChatManager::PushDataChatGuild(int guildId, const std::string& json) const {
  FIRDatabase::Instance()->PushData(getDatabaseGuildChatName(guildId), json, {}, {});
}

void ChatManager::listenFriendChat(const std::string& userId, OnChat cb) {
  const std::string path = getDbFriendChatName(DataManager::Instance()->GetMyInfo().userId, userId);
  listenTo(path, engine::owned(this, [this, cb = std::move(cb)](const DataChat* chat) {
             if (cb) cb(chat);
             AutoDeleteChatFriendOnMaximum();
           }));
}

void ChatManager::AutoDeleteChatFriendOnMaximum() {
  constexpr int Oldest = 50;
  // Each friend's list is checked, not just that of the chat in which a message was heard.
  for (auto& [userId, list] : dicChatFriend) {
    const std::string path = getDbFriendChatName(DataManager::Instance()->GetMyInfo().userId, userId);
    autoClearChat(list, cfLimitChatFriend(), Oldest, path);
  }
}
