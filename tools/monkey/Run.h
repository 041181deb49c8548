// What one run of the monkey was asked for, and what each of its seeds has been through.
#pragma once

#include <cstdint>
#include <filesystem>
#include <string>

struct Errand;

struct Options {
  int first = 1, last = 1, jobs = 1, level = 0;
  double minutes = 5;
  bool onlyNew = false, onlyRich = false, gentle = false, restarts = true, jumps = true, pictures = true;
  bool draws = false;
  std::filesystem::path out = "build/monkey-runs", data, gallery;
  int width = 0, height = 0;  // 0: each seed has one of the usual sizes
  std::string language;
};
inline Options options;

// What lasts from one start of the game to the next. It lies in memory that the processes share.
struct Course {
  double played = 0;  // seconds
  std::int64_t clock = 1704186000000, endedAt = 0;
  int starts = 0, presses = 0, battles = 0, wins = 0, jumps = 0, kills = 0, compared = 0, level = 0, peak = 0;
  const Errand* errand = nullptr;  // until it is done
  bool wantsRiches = false, wasKilled = false, hasEndState = false;
};

std::filesystem::path folderOf(int seed);
void append(const std::filesystem::path& file, const std::string& line);
// Adds a line to the seed's report. Lines of the same kind and key are one finding.
void report(int seed, const std::string& kind, std::string key, std::string detail);
// Every number becomes "#", so that lines which differ only in numbers are one finding.
std::string withoutNumbers(const std::string& text);
