/*
 * Describes the abstract base of the tabs, which lists no fields of its own.
 */
#include "widgets/info/TabResInforBase.h"

DESCRIBE(TabResInforBase, engine::Component)
