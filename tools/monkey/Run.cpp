/*
 * Keeps each seed's files in its own folder and writes findings as lines of three fields parted by
 * tabs, which readReports() splits again.
 */
#include "monkey/Run.h"

#include <fstream>
#include <regex>

namespace fs = std::filesystem;

fs::path folderOf(int seed) {
  return options.out / ("seed-" + std::to_string(seed));
}

void append(const fs::path& file, const std::string& line) {
  std::ofstream(file, std::ios::app) << line << '\n';
}

std::string withoutNumbers(const std::string& text) {
  // Hexadecimal comes first, so 0x1f becomes one "#" and not "#x#f".
  static const std::regex numbers("0x[0-9a-f]+|[0-9]+");
  return std::regex_replace(text, numbers, "#");
}

void report(int seed, const std::string& kind, std::string key, std::string detail) {
  // A tab or line break inside a field would shift the fields when read back.
  for (std::string* text : {&key, &detail})
    std::ranges::replace_if(*text, [](char c) { return c == '\t' || c == '\n'; }, ' ');
  append(folderOf(seed) / "report", kind + '\t' + key + '\t' + detail);
}
