/*
 * Registers the faction records, each pairing a faction with its slots.
 */
#include "records/saved/DataFactions.h"

DESCRIBE(DataFaction, void, type, slot)
DESCRIBE(DataFactions, void, data)
