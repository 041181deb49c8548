/*
 * Hands each line that passes the filter to the listener, or writes it to standard error with a
 * mark for its level if there is none. One lock covers the settings and the delivery, so lines
 * from several threads come one after the other.
 */
#include "engine/Log.h"

#include <cstdio>
#include <mutex>
#include <string>

namespace engine {
namespace {

struct Output {
  std::recursive_mutex mutex;  // a listener may write a line itself
  Log::Listener listener;
  bool onlyErrors = false;
};

// Never destroyed, so that the last threads and destructors of a run can still write.
Output& output() {
  static auto* const instance = new Output;
  return *instance;
}

void write(Log::Level level, const char* mark, std::string_view line) {
  auto& out = output();
  std::lock_guard lock(out.mutex);
  if (out.onlyErrors && level != Log::Level::Error) return;
  // A copy, because the listener may call listen() and replace itself while it is still running.
  if (const auto listener = out.listener) return listener(level, line);
  const auto whole = std::string(mark).append(line).append("\n");
  std::fwrite(whole.data(), 1, whole.size(), stderr);
}

}

void Log::information(std::string_view line) {
  write(Level::Information, "", line);
}
void Log::warning(std::string_view line) {
  write(Level::Warning, "warning: ", line);
}
void Log::error(std::string_view line) {
  write(Level::Error, "error: ", line);
}

void Log::onlyErrors(bool only) {
  std::lock_guard lock(output().mutex);
  output().onlyErrors = only;
}

void Log::listen(Listener listener) {
  std::lock_guard lock(output().mutex);
  output().listener = std::move(listener);
}

}
