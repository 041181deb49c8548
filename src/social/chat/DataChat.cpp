/*
 * Describes how chat messages and language rooms are stored, and fills messages and guild
 * invitations from the game's own records. An invitation travels as JSON text within the message,
 * so a message that was just read holds only that text; InitData must run before chatGuild can be
 * used.
 */
#include "social/chat/DataChat.h"

#include <nlohmann/json.hpp>

#include "engine/Log.h"
#include "engine/Text.h"
#include "records/saved/DataGuild.h"

DESCRIBE(DataChatGuild, void, verApp, id, name, description, recruitDeclaration, avaId, frameId, backgroundId,
         maxMember, rqMilitary, verificationType, level, lvProgress, pointActivity, countMember)
DESCRIBE(DB_ChannelChat, void, channel, country, id)

REGISTER_TYPE(DataChat)
void DataChat::describe(engine::TypeBuilder<DataChat>& type) {
  ENGINE_FOR_EACH(ENGINE_ADD_MEMBER, DataChat, key, userId, name, country, avaId, frameId, type, time, message,
                  messageGuild)
  type.property<&DataChat::GetChatGuild>("chatGuild");
  type.nullWhenEmpty({"key", "message", "messageGuild"});
}

// Values go to the fields by position, so their order here must follow the declaration of
// DataChatGuild.
void DataChatGuild::SetData(const DataGuild& guild) {
  *this = {guild.verApp,
           guild.id,
           guild.name,
           guild.description,
           guild.recruitDeclaration,
           guild.avaId,
           guild.frameId,
           guild.backgroundId,
           guild.maxMember,
           guild.rqMilitary,
           guild.verificationType,
           guild.level,
           guild.lvProgress,
           guild.pointActivity,
           static_cast<int>(guild.members.size())};
}

DataChat DataChat::From(const DataUser& sender, std::int64_t time) {
  // The type stays Message, so an invitation needs its type and messageGuild set afterwards.
  return {.userId = sender.userId,
          .name = sender.name,
          .country = sender.country,
          .avaId = sender.avaId,
          .frameId = sender.frameId,
          .time = time};
}

void DataChat::InitData() {
  // A message without an invitation leaves chatGuild null. So does JSON that can't be parsed,
  // which is only logged, so readers must check the pointer.
  if (messageGuild.empty()) return;
  try {
    chatGuild =
        std::make_shared<DataChatGuild>(engine::fromJson<DataChatGuild>(engine::parseJson(messageGuild, "invitation")));
  } catch (const std::exception& error) {
    engine::Log::information(engine::format("CheckErr ex parse chat guild: {0}", error.what()));
  }
}
