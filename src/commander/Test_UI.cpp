/*
 * Describes Test_UI to the engine, with its one switch.
 */
#include "commander/Test_UI.h"

DESCRIBE(Test_UI, engine::Component, isCheckAsEnemyCommander)
