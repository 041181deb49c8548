// Turns lists of sox syntheses and ABC tunes into .ogg files.
#pragma once
#include <filesystem>
#include <vector>

using Paths = std::vector<std::filesystem::path>;

// Every sound of a list, into this folder; gives the files.
Paths synthesise(const std::filesystem::path& list, const std::filesystem::path& folder);
void play(const std::filesystem::path& tune, bool loops, const std::filesystem::path& ogg);
