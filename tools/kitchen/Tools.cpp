/*
 * Moves whole files in and out of memory and runs shell commands, for cooks on several threads at
 * once. Failures are thrown, with what the tool printed where there is any.
 */
#include "Tools.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <semaphore>
#include <sstream>
#include <thread>

namespace fs = std::filesystem;

std::string readFile(const fs::path& file) {
  std::ifstream stream(file, std::ios::binary);
  if (!stream) throw std::runtime_error("can't read " + file.string());
  std::ostringstream text;
  text << stream.rdbuf();
  return std::move(text).str();
}

void writeFile(const fs::path& file, const std::string& text) {
  fs::create_directories(file.parent_path());
  std::ofstream stream(file, std::ios::binary);
  stream << text;
  // Bytes may still wait in the buffer; only after the flush does the stream know whether they
  // were written.
  if (!stream.flush()) throw std::runtime_error("can't write " + file.string());
}

std::string quoted(const fs::path& path) {
  std::string word = "'";
  // A quote can't stand inside single quotes, so the word is closed, given an escaped quote and
  // opened again: it's becomes 'it'\''s'.
  for (char letter : path.string()) word += letter == '\'' ? std::string("'\\''") : std::string(1, letter);
  return word + "'";
}

std::string run(const std::string& command) {
  // Shared by all callers; the core count may be unknown and given as 0, hence at least 1.
  static std::counting_semaphore<> cores(std::max(1u, std::thread::hardware_concurrency()));
  cores.acquire();
  FILE* pipe = popen((command + " 2>&1").c_str(), "r");
  std::string output;
  char part[4096];
  while (pipe && std::fgets(part, sizeof part, pipe)) output += part;
  const int status = pipe ? pclose(pipe) : -1;
  cores.release();
  if (status != 0) throw std::runtime_error(output.empty() ? "failed: " + command : output);
  return output;
}

WorkFolder::WorkFolder() {
  std::string name = (fs::temp_directory_path() / "kitchen-XXXXXX").string();
  if (!mkdtemp(name.data())) throw std::runtime_error("can't make " + name);
  _path = name;
}

WorkFolder::~WorkFolder() {
  std::error_code ignored;
  fs::remove_all(_path, ignored);
}
