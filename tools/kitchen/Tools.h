// What every cook needs: an error that names its place, and the tools that do the work.
#pragma once
#include <filesystem>
#include <stdexcept>
#include <string>

// Written as "file:line: what is wrong", which editors and terminals turn into a link.
struct Spoiled : std::runtime_error {
  Spoiled(const std::filesystem::path& file, long line, const std::string& what)
      : std::runtime_error(file.string() + ":" + std::to_string(line) + ": " + what) {}
};

std::string readFile(const std::filesystem::path& file);
void writeFile(const std::filesystem::path& file, const std::string& text);

// A path as one word of a command line.
std::string quoted(const std::filesystem::path& path);

// Runs a command and gives what it printed; throws that text when the command fails. At most one command a core runs
// at any time, so callers may start as many threads as they have work.
std::string run(const std::string& command);

// A folder for half-done work that goes when its owner does.
class WorkFolder {
 public:
  WorkFolder();
  ~WorkFolder();
  WorkFolder(const WorkFolder&) = delete;
  std::filesystem::path operator/(const std::string& name) const { return _path / name; }

 private:
  std::filesystem::path _path;
};
