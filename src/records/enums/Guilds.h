#pragma once

#include "engine/Describe.h"

ENUM(EPermissionGuild, None = -1, Member, Elder, Coleader, Leader)

ENUM(EGuildVerification, AnyoneCanJoin = 0, UnableToJoin, VerificationNeeded)

// Answers about members. NotRequest means that nothing was sent, because the last request was too recent.
ENUM(EStatusMemberGuild, NotRequest = -3, WasKicked = -1, Error, Success, NotPermission, WasLeaveGuild, FullSlot,
     JoinOtherGuild)

// Answers about joining.
ENUM(EStatusJoinGuild, NotRequest = -3, HasNotAccept, WaitAccept, Error, Success)

ENUM(EActionJoinGuild, None = 0, AcceptJoin, RejectJoin)

ENUM(EActionGuild, None = 0, Demote = -1, Promote = 1)
