/*
 * Prepares guild data for use, fills in a new guild's defaults and answers questions about its
 * members. Init handles members and applicants alike.
 */
#include "records/saved/DataGuild.h"

DESCRIBE(DataGuild, void, status, verApp, id, createTime, name, description, recruitDeclaration, avaId, frameId,
         backgroundId, maxMember, rqMilitary, verificationType, members, memberRequestJoin, level, lvProgress,
         pointActivity, dameAttackBoss, noti)
DESCRIBE(DataShortGuild, void, id, name, timeRequest)
DESCRIBE(DataRequestGuild, void, id, time, isRqJoin)

void DataGuild::Init() {
  for (auto* const players : {&members, &memberRequestJoin}) {
    // Null entries must go first, since the loop below dereferences each player.
    std::erase(*players, nullptr);
    for (const auto& player : *players) {
      // Players whose SkillTree is already set are skipped, so calling Init again doesn't read
      // them twice.
      const bool isRead = player->SkillTree != nullptr;
      if (!isRead) player->InitData();
    }
  }
}

void DataGuild::UpdateProfile(const DataGuild& other) {
  // Members, level and activity stay as they are; UpdateMember takes the members.
  name = other.name;
  description = other.description;
  avaId = other.avaId;
  frameId = other.frameId;
  backgroundId = other.backgroundId;
  maxMember = other.maxMember;
  rqMilitary = other.rqMilitary;
  verificationType = other.verificationType;
}

void DataGuild::SetupDataOnCreate(const DataUser& founder) {
  verApp = "21";
  rqMilitary = EMilitaryRank::NEWBIE;
  verificationType = EGuildVerification::AnyoneCanJoin;
  avaId = frameId = backgroundId = 0;
  maxMember = 30;
  // The founder is copied into a new object and replaces any earlier member list.
  members = {std::make_shared<DataUser>(founder)};
  level = 1;
  pointActivity = dameAttackBoss = 0;
}

std::shared_ptr<DataUser> DataGuild::FindMember(std::string_view userId) const {
  // Null entries are tolerated here, so a search also works before Init.
  const auto found =
      std::ranges::find_if(members, [&](const auto& member) { return member && member->userId == userId; });
  return found == members.end() ? nullptr : *found;
}

std::int64_t DataGuild::GetPower() const {
  std::int64_t sum = 0;
  for (const auto& member : members) sum += member ? member->power : 0;
  return sum;
}
