// Reads from the log of a start where it crashed, and what the sanitizers found.
#pragma once

#include <cstdint>
#include <filesystem>
#include <string>

// From now on a crash, or a frame that never ends, writes its list of calls into the log.
void tellCrashes();
// In a sanitized build, writes what has leaked into the log.
void tellLeaks();

// The innermost calls of the last crash behind a place in a log: crashes with the same ones are one finding.
std::string placeOfCrash(const std::filesystem::path& log, std::uintmax_t from);
void reportSanitizers(int seed);
