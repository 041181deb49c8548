/*
 * Registers owned drones, unlock progress and the record holding both.
 */
#include "records/saved/DataDrone.h"

DESCRIBE(DataDrone, void, id, lv, equip, count, countFail)
DESCRIBE(DataUnlockDrone, void, id, ads)
DESCRIBE(DataDroneSystem, void, droneOwner, unlock, isTut)
