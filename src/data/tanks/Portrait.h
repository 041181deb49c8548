#pragma once

#include <string>

struct DataUnit;

// The picture of a tank in the paint that it wears.
std::string PortraitOf(const DataUnit& tank);
