/*
 * Names the fields of both gift records for the DESCRIBE macro.
 */
#include "quests/gifts/DB_Gift7DaySO.h"

DESCRIBE(GroupGift, void, data)
DESCRIBE(DB_Gift7DaySO, void, giftDay)
