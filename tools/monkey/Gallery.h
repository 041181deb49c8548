// A folder with a picture of every screen that the monkeys have met, to be laid side by side. All seeds share it.
#pragma once

#include <filesystem>
#include <optional>

class Driver;

namespace gallery {

// The file for the uppermost screen as it looks now, unless the gallery has it. A screen hangs there a few times when
// its pages or states differ.
std::optional<std::filesystem::path> missingPicture();

// Saves the picture, and adds a line to the gallery's file `texts` for each text that spills out of its frame, or is
// too small to be read on a phone.
void hang(const Driver& driver, const std::filesystem::path& picture);

}
