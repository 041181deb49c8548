// Plays battles without a window and says how they went. Without arguments it lists what it can measure.
// It fails when an error line was written.
#include <atomic>
#include <cstdio>

#include "engine/Log.h"
#include "tune/Command.h"

// The commands are constants at namespace scope, so this runs before main. The map keeps a bare
// pointer, so a command must outlive its lookups; a repeated name replaces the earlier entry.
Command::Command(std::string name, std::string usage, Run run) : usage(std::move(usage)), run(run) {
  all()[name] = this;
}

std::map<std::string, const Command*>& Command::all() {
  // Built on the first call, so commands in other source files can register whatever order their
  // statics are initialised in.
  static std::map<std::string, const Command*> commands;
  return commands;
}

int Arguments::number(std::size_t place, int otherwise) const {
  return place < numbers.size() ? numbers[place] : otherwise;
}
int Arguments::number(const std::string& option, int otherwise) const {
  return options.contains(option) ? std::atoi(options.at(option).c_str()) : otherwise;
}
std::string Arguments::text(const std::string& option) const {
  return options.contains(option) ? options.at(option) : "";
}

int main(int count, char** words) {
  static std::atomic<int> errors = 0;
  engine::Log::listen([](engine::Log::Level level, std::string_view line) {
    if (level != engine::Log::Level::Error) return;
    ++errors;
    std::printf("error: %s\n", std::string(line).c_str());
  });
  std::string name = "campaign";
  Arguments given;
  for (int i = 1; i < count; ++i) {
    const std::string word = words[i];
    // An option takes the next word whatever it looks like: "worth 6 --id 4" gives numbers {6} and
    // id "4". As the last word, "--id" becomes the command name instead.
    if (word.starts_with("--") && i + 1 < count) {
      given.options[word.substr(2)] = words[++i];
    } else if (std::isdigit(static_cast<unsigned char>(word[0]))) {
      given.numbers.push_back(std::atoi(word.c_str()));
    } else {
      name = word;
    }
  }
  if (count == 1 || !Command::all().contains(name)) {
    for (const auto& [known, command] : Command::all())
      std::fprintf(stderr, "tune %s %s\n", known.c_str(), command->usage.c_str());
    return 2;
  }
  try {
    Command::all().at(name)->run(given);
  } catch (const std::exception& failure) {
    // Logged rather than printed, so that the listener counts it and the exit status becomes 1.
    engine::Log::error(failure.what());
  }
  return errors > 0;
}
