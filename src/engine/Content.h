#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Describe.h"

namespace engine {

enum class Missing { IsLogged, IsFine };

// What the game reads by path: "Tanks/Kettlebug" is the file Tanks/Kettlebug.json in the content folder.
class Content {
 public:
  static void setFolder(std::filesystem::path folder);
  static const std::filesystem::path& folder();

  static std::optional<std::string> text(std::string_view file, Missing missing = Missing::IsLogged);
  // The path is without extension. A file that can't be read as JSON is an error line and nothing.
  static std::optional<Json> json(std::string_view path, Missing missing = Missing::IsLogged);
  // The paths below a folder, without extension, in name order.
  static std::vector<std::string> list(std::string_view folder);

  // A record in a file of its own, shared by all who name it.
  template <Described T>
  static std::shared_ptr<T> record(std::string_view path) {
    return std::static_pointer_cast<T>(detail::loadRecord(path, valueType<T>()));
  }

  // Loads on a later frame, in the order asked, and not at all when the asker is gone by then.
  static void later(Handled& asker, std::function<void()> load);

  // Keeps what a path led to. Nothing is kept for a path that led nowhere.
  static std::shared_ptr<void> shared(std::string_view path, const std::function<std::shared_ptr<void>()>& load);

  // Reads authored values: a fault is one line that names file and field, and the rest is read.
  class AuthoredReader : public Reader {
   public:
    explicit AuthoredReader(std::string file) : file_(std::move(file)) {}
    void unknownField(std::string_view name) override;
    void fieldFailed() override;

   protected:
    void report(std::string_view what) const;

   private:
    std::string file_;
  };

 private:
  friend class Engine;
  static void loadWaiting();
};

}
