/*
 * Gets crashes and leaks into the log, and later reads findings out of it again. tellCrashes
 * installs a signal handler that writes a mark and the list of calls. reportSanitizers and
 * placeOfCrash go through such a log line by line, and both lean on sourceIn to pick the calls
 * that name a place in the game's sources.
 */
#include "monkey/Crashes.h"

#include <cxxabi.h>
#include <execinfo.h>
#include <unistd.h>

#include <csignal>
#include <fstream>
#include <regex>

#include "monkey/Run.h"

namespace fs = std::filesystem;

#if __has_feature(address_sanitizer)
#include <sanitizer/lsan_interface.h>

// The graphics driver leaks, so leaks don't end a start with a failure: they are read from the log.
static bool leaksAreTold = false;
extern "C" int __lsan_is_turned_off() {
  return leaksAreTold;
}
void tellLeaks() {
  // The flag must still be false here, or this check would be off too; set afterwards, it silences
  // the one at exit.
  __lsan_do_recoverable_leak_check();
  leaksAreTold = true;
}
#else
void tellLeaks() {}
#endif

namespace {

constexpr char CrashMark[] = "monkey: the game has crashed";

void tellWhere(int signal) {
  void* calls[40];
  dprintf(STDERR_FILENO, "%s\n", CrashMark);
  backtrace_symbols_fd(calls, backtrace(calls, std::size(calls)), STDERR_FILENO);
  // With the default action back, the raised signal ends the process instead of coming here again,
  // and the parent sees the true cause.
  std::signal(signal, SIG_DFL);
  raise(signal);
}

// The place in the game's sources that a line of a sanitized build's list of calls names; else nothing.
std::string sourceIn(const std::string& line) {
  const auto source = line.rfind("/src/");
  const bool isCall = line.starts_with("    #") && line.find("libsanitizer") == line.npos;
  return isCall && source != line.npos ? line.substr(source + 1) : "";
}

}

void tellCrashes() {
  for (const int signal : {SIGABRT, SIGALRM, SIGFPE, SIGILL, SIGTRAP}) std::signal(signal, tellWhere);
#if !__has_feature(address_sanitizer)
  // AddressSanitizer catches these two itself and writes its own report.
  for (const int signal : {SIGSEGV, SIGBUS}) std::signal(signal, tellWhere);
#endif
}

void reportSanitizers(int seed) {
  std::ifstream log(folderOf(seed) / "log");
  std::string leak;  // the one whose calls are being read
  for (std::string line; std::getline(log, line);) {
    // An empty line ends a leak, so the calls of an indirect one, whose heading isn't kept, are
    // passed over.
    if (line.empty() || line.starts_with("Direct leak")) {
      leak = line;
    } else if (!leak.empty() && !sourceIn(line).empty()) {
      // Emptying leak leaves the outer calls of the same leak unreported.
      report(seed, "leak", sourceIn(line), std::exchange(leak, {}));
    } else if (const auto at = line.find(": runtime error: "); at != line.npos) {
      report(seed, "undefined behaviour", line.substr(0, at), line.substr(at + 2));
    } else if (line.starts_with("SUMMARY: AddressSanitizer") && line.find("leaked") == line.npos) {
      report(seed, "memory fault", line.substr(27), "see its log");
    }
  }
}

std::string placeOfCrash(const fs::path& file, std::uintmax_t from) {
  static const std::regex plain(R"(\((_Z\w+)\+0x)");
  std::ifstream log(file);
  log.seekg(static_cast<std::streamoff>(from));
  std::vector<std::string> calls;
  for (std::string line; std::getline(log, line);) {
    std::smatch found;
    // A new crash drops the calls gathered before it, so the last one counts.
    if (line.find("ERROR: ") != line.npos || line.starts_with(CrashMark)) calls.clear();
    if (!sourceIn(line).empty()) {
      calls.push_back(sourceIn(line));
    } else if (line.size() < 2000 && std::regex_search(line, found, plain)) {
      char* const name = abi::__cxa_demangle(found.str(1).c_str(), nullptr, nullptr, nullptr);
      const std::string call = name ? name : found.str(1);
      std::free(name);
      if (!call.starts_with("std::")) calls.push_back(call.substr(0, call.find('(')));
    }
  }
  std::string place;
  // Calls A, B, C and D give " in A < B < C"; without calls the place stays empty.
  for (std::size_t i = 0; i < calls.size() && i < 3; ++i) place += (i == 0 ? " in " : " < ") + calls[i];
  return place;
}
