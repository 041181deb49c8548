#pragma once

#include "records/enums/Guilds.h"
#include "records/enums/Progression.h"

struct DataGuild;
struct DataUser;

ENUM(EChat, Message = 0, Guild, Noti)

// What an invitation shows of a guild.
struct DataChatGuild {
  DESCRIBED(DataChatGuild)
  std::string verApp;
  int id = 0;
  std::string name, description, recruitDeclaration;
  int avaId = 0, frameId = 0, backgroundId = 0, maxMember = 0;
  EMilitaryRank rqMilitary = EMilitaryRank::NEWBIE;
  EGuildVerification verificationType = EGuildVerification::AnyoneCanJoin;
  int level = 0, lvProgress = 0, pointActivity = 0, countMember = 0;

  void SetData(const DataGuild& guild);
};

// One message: a text, or an invitation to a guild.
struct DataChat {
  DESCRIBED(DataChat)
  std::string key;  // given by the database
  std::string userId, name, country;
  int avaId = 0, frameId = 0;
  EChat type = EChat::Message;
  std::int64_t time = 0;  // Unix ms, by the sender's clock
  std::string message;
  std::string messageGuild;  // a DataChatGuild as JSON

  std::shared_ptr<DataChatGuild> chatGuild;  // once InitData has read it

  // A message of this player, still without content.
  static DataChat From(const DataUser& sender, std::int64_t time);
  void InitData();

 private:
  std::shared_ptr<DataChatGuild> GetChatGuild() const { return chatGuild; }
};

// One language room of the global chat.
struct DB_ChannelChat {
  DESCRIBED(DB_ChannelChat)
  std::string channel;  // its name
  std::string country;  // the codes of those whom it serves, with commas between
  int id = 0;
};
