#pragma once

#include "driver/Driver.h"

// Brings the player of a running game to where hours of play would: for tests and tools that are about what comes then.
namespace shortcuts {

// A start from the splash that asks for neither language, age nor a sign-in, and whose first level is not the opening.
Driver::Options plainStart();

// Runs the splash until the player's data is loaded, which is a moment before home is shown.
void waitForPlayer(Driver& driver);
// Runs on until home is shown, with what opens by itself above it. Throws when it doesn't come.
void waitForHome(Driver& driver);

void skipTutorial();
// Every level of the campaign before this one is won on Easy.
void reachLevel(int level);
// The player owns this tank, and it is the current one.
void chooseTank(int id);
// The current tank is upgraded and evolved for nothing.
void growTank(int level);
// The current tank wears the best items of one set, with all their effects, and has a drone.
void armTank();
// Plenty of every currency, ticket and material.
void makeRich();
void collectItems(int count);  // of all sets and slots, up to purple
// All of these at once: far in the campaign, where every mode is open.
void becomeVeteran();

}
