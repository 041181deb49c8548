#include "records/saved/DataGuild.h"

DESCRIBE(DataGuild, void, status, verApp, id, createTime, name, description, recruitDeclaration, avaId, frameId,
         backgroundId, maxMember, rqMilitary, verificationType, members, memberRequestJoin, level, lvProgress,
         pointActivity, dameAttackBoss, noti)
