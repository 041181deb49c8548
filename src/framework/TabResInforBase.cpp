/*
 * Registers the base of the info tabs, without described fields.
 */
#include "framework/TabResInforBase.h"

DESCRIBE(TabResInforBase, engine::Component)
