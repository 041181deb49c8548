#pragma once

#include <string_view>
#include <vector>

#include "records/saved/DataUser.h"

namespace server {

// The computer's own players, made from content/Server/Rivals.json. They are the same on every device and every day,
// from the weakest to the strongest, and their names say what they are.
std::vector<DataUser> MakeRivals();

bool IsRival(std::string_view userId);

}
