/*
 * Describes the VIP level, its points and the gifts taken.
 */
#include "records/saved/DataVip.h"

DESCRIBE(DataStateVip, void, vip, state)
DESCRIBE(DataVip, void, vip, pointVip, state)
