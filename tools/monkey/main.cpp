// Plays the game at random, by whatever a finger or a key can reach, and tells what goes wrong and which screens it
// never saw. Each start of the game is a process of its own, so a crash ends only that.
//
//   --seeds 20 | 41-60    --minutes 10    --jobs 4    --out FOLDER
//   --new | --rich        only new players, or only rich ones far in the campaign (--level N says how far)
//   --gentle              one finger at a time, as with a mouse
//   --no-restart          one long start: shows how the memory grows
//   --no-jumps            the clock runs as it should
//   --no-pictures         nothing is drawn
//   --draw                a frame is drawn every three seconds, not only for a finding
//   --data FOLDER         plays on with the files in that folder, and changes them (one seed only)
//   --gallery FOLDER      keeps a picture of every screen; with --size 1024x768 and --language vi, of one kind
//
// OUT/seed-N keeps `trail` (all that was done), `log`, `memory`, `data`, the account as it was at the last start and
// end (`start.json`, `end.json`), and a picture for each finding.
#include <fcntl.h>
#include <sys/mman.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstring>

#include "framework/ui/DataUIBase.h"
#include "monkey/Crashes.h"
#include "monkey/Errands.h"
#include "monkey/Monkey.h"

namespace {

namespace fs = std::filesystem;

std::string lastLineOf(const fs::path& file) {
  std::ifstream stream(file);
  std::string last;
  for (std::string line; std::getline(stream, line);) last = line;
  return last;
}

void playSeed(int seed, Course& course) {
  const fs::path folder = folderOf(seed);
  course.wantsRiches = options.data.empty() && !options.onlyNew && (options.onlyRich || seed % 2 == 0);
  if (course.wantsRiches) {
    course.errand = &Errand::number(options.onlyRich ? seed : seed / 2);
    course.clock = course.errand->morning();
  }
  for (int crashes = 0; course.played < options.minutes * 60 && crashes < 5;) {
    ++course.starts;
    const std::uintmax_t logged = fs::exists(folder / "log") ? fs::file_size(folder / "log") : 0;
    const pid_t game = fork();
    if (game == 0) {
      dup2(open((folder / "log").c_str(), O_WRONLY | O_CREAT | O_APPEND, 0644), STDERR_FILENO);
      tellCrashes();
      alarm(Monkey::Hang);
      Monkey(seed, course).live();
      tellLeaks();
      std::exit(0);
    }
    int status = 0;
    rusage usage{};
    wait4(game, &status, 0, &usage);
    course.peak = std::max(course.peak, static_cast<int>(usage.ru_maxrss >> 10));
    if (status == 0) continue;
    ++crashes;
    const std::string how = !WIFSIGNALED(status)          ? "exit " + std::to_string(WEXITSTATUS(status))
                            : WTERMSIG(status) == SIGALRM ? "a frame never ends"
                                                          : strsignal(WTERMSIG(status));
    report(seed, "crash", how + placeOfCrash(folder / "log", logged), lastLineOf(folder / "trail"));
  }
  reportSanitizers(seed);
}

// Of the screen table, without the rows that no player is ever shown by their name.
std::string screensNeverSeen(const std::function<bool(const std::string&)>& wasSeen) {
  constexpr UIName NeverOpened[] = {
      UIName::SelectLevel,  // a page of SelectMode
      UIName::GuildList,    // a page of Guild
  };
  std::string names;
  for (const UIName screen : engine::allOf<UIName>()) {
    const std::string name(engine::nameOf(screen));
    if (DataUIBase::Of(screen) && !std::ranges::count(NeverOpened, screen) && !wasSeen(name)) names += " " + name;
  }
  return names.empty() ? " none" : names;
}

struct Finding {
  std::set<int> seeds;
  std::string example;
};
using Findings = std::map<std::pair<std::string, std::string>, Finding>;  // by kind and key

Findings readReports() {
  Findings all;
  for (int seed = options.first; seed <= options.last; ++seed) {
    std::ifstream file(folderOf(seed) / "report");
    for (std::string kind, key, detail;
         getline(file, kind, '\t') && getline(file, key, '\t') && getline(file, detail);) {
      Finding& finding = all[{kind, key}];
      if (finding.seeds.empty()) finding.example = "seed " + std::to_string(seed) + ", " + detail;
      finding.seeds.insert(seed);
    }
  }
  return all;
}

Course addUp(const Course* courses) {
  Course sum;
  for (const Course& course : std::span(courses, options.last - options.first + 1)) {
    sum.played += course.played;
    for (const auto count : {&Course::starts, &Course::presses, &Course::battles, &Course::wins, &Course::jumps,
                             &Course::kills, &Course::compared}) {
      sum.*count += course.*count;
    }
    sum.peak = std::max(sum.peak, course.peak);
  }
  return sum;
}

// The number of findings.
int sumUp(const Course* courses) {
  const Findings all = readReports();
  const Course sum = addUp(courses);
  std::set<int> failed;
  int findings = 0, screens = 0;
  std::string reached;
  for (const auto& [what, finding] : all) {
    if (what.first == "screen") {
      ++screens;
      reached += " " + what.second + " (" + std::to_string(finding.seeds.size()) + ")";
      continue;
    }
    const bool counts = what.first != "warning";
    findings += counts;
    if (counts) failed.insert(finding.seeds.begin(), finding.seeds.end());
    std::printf("%s: %s\n    in %zu seeds; %s\n", counts ? what.first.c_str() : "(warning)", what.second.c_str(),
                finding.seeds.size(), finding.example.c_str());
  }
  std::printf("screens reached (in so many seeds):%s\n", reached.c_str());
  const auto wasSeen = [&](const std::string& name) { return all.contains({"screen", name}); };
  std::printf("screens never seen:%s\n", screensNeverSeen(wasSeen).c_str());
  std::printf("details: %s/seed-N\n", options.out.c_str());
  std::printf(
      "monkey: %d findings in %zu of %d seeds; %.0f minutes, %d presses, %d battles (%d won), %d starts (%d killed, %d "
      "compared), %d clock jumps, %d screens, peak %d MB\n",
      findings, failed.size(), options.last - options.first + 1, sum.played / 60, sum.presses, sum.battles, sum.wins,
      sum.starts, sum.kills, sum.compared, sum.jumps, screens, sum.peak);
  return findings;
}

void readSeeds(const std::string& seeds) {
  const auto dash = seeds.find('-');
  options.first = dash == seeds.npos ? 1 : std::stoi(seeds);
  options.last = std::stoi(dash == seeds.npos ? seeds : seeds.substr(dash + 1));
}

const std::map<std::string, void (*)(const std::string&)> OptionsWithAValue{
    {"--seeds", readSeeds},
    {"--minutes", [](const auto& value) { options.minutes = std::stod(value); }},
    {"--jobs", [](const auto& value) { options.jobs = std::max(1, std::stoi(value)); }},
    {"--level", [](const auto& value) { options.level = std::stoi(value); }},
    {"--out", [](const auto& value) { options.out = value; }},
    {"--data", [](const auto& value) { options.data = fs::absolute(value); }},
    {"--gallery", [](const auto& value) { fs::create_directories(options.gallery = fs::absolute(value)); }},
    {"--size", [](const auto& value) { std::sscanf(value.c_str(), "%dx%d", &options.width, &options.height); }},
    {"--language", [](const auto& value) { options.language = value; }}};

const std::map<std::string, bool Options::*> Switches{
    {"--new", &Options::onlyNew},         {"--rich", &Options::onlyRich},  {"--gentle", &Options::gentle},
    {"--no-restart", &Options::restarts}, {"--no-jumps", &Options::jumps}, {"--draw", &Options::draws},
    {"--no-pictures", &Options::pictures}};

void readOptions(int count, char** words) {
  for (int i = 1; i < count; ++i) {
    const std::string word = words[i];
    if (Switches.contains(word)) {
      options.*Switches.at(word) = !word.starts_with("--no-");
      continue;
    }
    if (!OptionsWithAValue.contains(word)) throw std::invalid_argument("there is no option " + word);
    if (++i == count) throw std::invalid_argument(word + " needs a value");
    OptionsWithAValue.at(word)(words[i]);
  }
  if (options.last < options.first) throw std::invalid_argument("there are no such seeds");
  if (!options.data.empty() && options.last != options.first) throw std::invalid_argument("--data takes one seed");
  options.out = fs::absolute(options.out);
}

}

int main(int count, char** words) {
  try {
    readOptions(count, words);
  } catch (const std::exception& error) {
    std::printf("monkey: %s\n", error.what());
    return 2;
  }
  setenv("LP_NUM_THREADS", "0", 0);  // pictures are drawn on the core of their game
  const int seeds = options.last - options.first + 1;
  auto* const courses = static_cast<Course*>(
      mmap(nullptr, sizeof(Course) * seeds, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
  std::uninitialized_value_construct_n(courses, seeds);
  for (int i = 0; i < seeds; ++i) {
    if (i >= options.jobs) wait(nullptr);
    const int seed = options.first + i;
    fs::remove_all(folderOf(seed));
    fs::create_directories(folderOf(seed));
    if (fork() != 0) continue;
    playSeed(seed, courses[i]);
    _exit(0);
  }
  while (wait(nullptr) > 0) {
  }
  return sumUp(courses) > 0;
}
