/*
 * Has mkdtemp make the folder, which writes a unique ending over the X's in the name itself.
 */
#include "driver/TemporaryFolder.h"

#include <cstdlib>
#include <stdexcept>

TemporaryFolder::TemporaryFolder() {
  std::string name = std::filesystem::temp_directory_path() / "kettle-brigade-XXXXXX";
  if (!mkdtemp(name.data())) throw std::runtime_error("the folder " + name + " can't be made");
  path_ = name;
}

TemporaryFolder::~TemporaryFolder() {
  // With an error code a failed removal doesn't throw, which in a destructor would end the
  // program.
  std::error_code ignored;
  std::filesystem::remove_all(path_, ignored);
}
