#pragma once

#include <filesystem>
#include <string>
#include <string_view>

// Reads and writes the files of pictures, and says so in the log. Paths and errors are those of engine::Files.
struct FileHandler {
  static void writeBytes(const std::filesystem::path& path, std::string_view data);
  static std::string readBytes(const std::filesystem::path& path);  // empty if there is no such file
};
