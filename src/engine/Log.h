#pragma once
#include <functional>
#include <string_view>

namespace engine {

// What the program tells its developers, line by line on standard error. Any thread may write.
class Log {
 public:
  enum class Level { Information, Warning, Error };
  using Listener = std::function<void(Level, std::string_view line)>;

  static void information(std::string_view line);
  static void warning(std::string_view line);
  static void error(std::string_view line);

  static void onlyErrors(bool only);

  // Takes every line in place of the terminal, on the thread that writes it. One at a time: an empty one ends it.
  static void listen(Listener listener);
};

}
