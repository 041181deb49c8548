/*
 * Lists the fields of tank cards and of their table.
 */
#include "records/tables/TankCardConfig.h"

DESCRIBE(TankCardInfo, void, id, activeCard, inactiveCard)
DESCRIBE(TankCardConfig, void, listTankCard)
