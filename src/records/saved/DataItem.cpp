/*
 * Registers an owned item's fields, including its nested resource type.
 */
#include "records/saved/DataItem.h"

DESCRIBE(DataItem, void, type, id, level, star, lvRequire)
