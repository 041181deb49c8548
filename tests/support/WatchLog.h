#pragma once
#include <string>
#include <string_view>
#include <vector>

// A test in which an error line is written fails, unless it expects that line. One expectation covers every line with
// this part in it, before or after the call, and fails if none comes.
void expectError(std::string_view part);

// What the running test has written so far, of every level.
std::vector<std::string> writtenLines();
