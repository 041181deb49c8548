#pragma once

#include <map>
#include <string>
#include <vector>

// What follows a command's name: "12 14 --tank 5" has two numbers and one option.
struct Arguments {
  std::vector<int> numbers;
  std::map<std::string, std::string> options;

  int number(std::size_t place, int otherwise) const;
  int number(const std::string& option, int otherwise) const;
  std::string text(const std::string& option) const;  // empty when it wasn't given
};

// Something that tune can measure. Each stands in a file of its own, which needs no line elsewhere:
//
//   const Command tanks("tanks", "[BATTLES]   the same levels with every tank", [](const Arguments& given) { ... });
class Command {
 public:
  using Run = void (*)(const Arguments&);
  Command(std::string name, std::string usage, Run run);

  static std::map<std::string, const Command*>& all();

  const std::string usage;
  const Run run;
};
