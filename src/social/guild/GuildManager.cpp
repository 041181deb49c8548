#include "social/guild/GuildManager.h"

#include "data/DataManager.h"
#include "engine/Random.h"
#include "framework/GameManager.h"
#include "framework/store/SaveLoadUtil.h"
#include "quests/events/EventManager.h"
#include "sdk/app/PrefsBase.h"

DESCRIBE(GuildManager, engine::Component)

namespace {

constexpr char FILE_DATA_GUILD[] = "data_guild.vmeet";

std::string notiKey(int state) {
  return "noti_guild_" + std::to_string(state);
}

}

void GuildManager::onCreated() {
  Singleton::onCreated();
  if (auto guild = SaveLoadUtil::LoadData<std::shared_ptr<DataGuild>>(FILE_DATA_GUILD)) dataGuild = *guild;
  GameManager::OnSyncData->add(this, &GuildManager::OnSynchData);
}

void GuildManager::SaveDataGuild() const {
  SaveLoadUtil::SaveData(dataGuild, FILE_DATA_GUILD);
}

bool GuildManager::GetNotiGuild() const {
  if (!dataGuild || dataGuild->id != DataManager::Instance()->GetMyInfo().guildId) return false;
  return GetNotiGuild(0) || EventManager::Instance()->GetNotiGuildBoss();
}

bool GuildManager::GetNotiGuild(int state) {
  return PrefsBase::getInt(notiKey(state), 0) == 1;
}
void GuildManager::SetNotiGuild(int state, bool value) {
  PrefsBase::setInt(notiKey(state), value);
}

void GuildManager::OnSynchData(DataUser& newData) {
  if (!dataGuild || dataGuild->id == newData.guildId) return;
  dataGuild = nullptr;
  SaveLoadUtil::DeleteFile(FILE_DATA_GUILD);
}

std::vector<DataResource> GuildManager::GetRewardGuildBoss() {
  engine::Random& chance = engine::Random::shared();
  return {DataResource::Init(RES_type::Gold, 0, 100 * chance.whole(5, 11)),
          DataResource::Init(RES_type::Gem, 0, chance.whole(1, 5)),
          DataResource::Init(RES_type::RandomEvolution, 0, chance.whole(5, 11))};
}
