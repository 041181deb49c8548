/*
 * Measures the registered figures and prints a line with the name and result of each one chosen.
 * Constructing a Figure adds it to a shared list, which main walks once it runs.
 */
#include <cstdio>
#include <string>

#include "engine/Log.h"
#include "Figures.h"

namespace {

struct Entry {
  std::string_view name;
  double (*measure)();
};

// A static inside the function is built at the first call, so a Figure constructed before main
// finds the list ready.
std::vector<Entry>& entries() {
  static std::vector<Entry> list;
  return list;
}

}

double seconds(const std::function<void()>& work) {
  using Clock = std::chrono::steady_clock;
  const auto start = Clock::now();
  work();
  return std::chrono::duration<double>(Clock::now() - start).count();
}

Figure::Figure(std::string_view name, double (*measure)()) {
  entries().push_back({name, measure});
}

double ratio(const std::function<void()>& ours, const std::function<void()>& bare, int pairs) {
  std::vector<double> ratios;
  for (int i = 0; i < pairs; ++i) {
    // The first place alternates, so a gain or loss from running first falls on both sides.
    const bool oursFirst = i % 2 == 0;
    const double first = seconds(oursFirst ? ours : bare);
    const double second = seconds(oursFirst ? bare : ours);
    ratios.push_back(oursFirst ? first / second : second / first);
  }
  // Of 5 ratios this is the third in size, the median; `pairs` must be at least 1.
  const auto middle = ratios.begin() + pairs / 2;
  std::nth_element(ratios.begin(), middle, ratios.end());
  return *middle;
}

int main(int count, char** arguments) {
  engine::Log::listen([](engine::Log::Level level, std::string_view line) {
    if (level == engine::Log::Level::Error) std::fprintf(stderr, "error: %s\n", std::string(line).c_str());
  });
  const std::string_view part = count > 1 ? arguments[1] : "";
  if (part == "first-picture") return drawFirstPicture(), 0;
  for (const Entry& entry : entries()) {
    // An empty part is found in any name, so without an argument all are measured.
    if (entry.name.find(part) == entry.name.npos) continue;
    std::printf("%s %.4g\n", std::string(entry.name).c_str(), entry.measure());
    std::fflush(stdout);
  }
}
