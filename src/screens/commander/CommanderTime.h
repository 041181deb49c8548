#pragma once

#include <cstdint>
#include <string>

// How the commander mode writes spans of time. Both take milliseconds; less than none counts as none.
namespace CommanderTime {

std::string Left(std::int64_t milliseconds);  // "01D:01H", "01H:02M", "01M:05S"
std::string Ago(std::int64_t milliseconds);   // "2d 3h ago", "5h 7m ago"

}
