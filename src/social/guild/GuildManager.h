#pragma once

#include "framework/Singleton.h"
#include "records/DataResource.h"
#include "records/saved/DataGuild.h"

// The player's guild as it was last seen.
class GuildManager : public master::Singleton<GuildManager> {
  DESCRIBED(GuildManager)
 public:
  std::shared_ptr<DataGuild> dataGuild;  // nothing when none is known

  void onCreated() override;
  void SaveDataGuild() const;

  // Something waits to be done: a request to join, or an attack on the guild's boss.
  bool GetNotiGuild() const;
  static bool GetNotiGuild(int state);  // 0: a request to join
  static void SetNotiGuild(int state, bool value);
  // What a fight against the guild's boss gives, drawn anew each time.
  static std::vector<DataResource> GetRewardGuildBoss();

 private:
  void OnSynchData(DataUser& newData);
};
