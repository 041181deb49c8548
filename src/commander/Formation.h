#pragma once

#include "records/saved/DataUser.h"

// The tanks with which somebody fights in the commander mode. A formation may come from the server, so nothing in it
// is trusted: what this game doesn't know is left out, and no more than five remain.
namespace Formation {

using Ids = std::vector<std::int16_t>;

std::vector<DataTypeResource> Known(const Ids& ids);
// From a JSON list, as a battle log has it.
std::vector<DataTypeResource> Parse(std::string_view text);
// Those that he owns, in the formation's order. His record has read its texts.
std::vector<DataUnitRef> TanksOf(const DataUser& player);
std::vector<DataUnitRef> OwnTanks();

}
