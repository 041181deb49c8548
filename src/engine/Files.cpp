#include "engine/Files.h"

#include <fcntl.h>
#include <pwd.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <condition_variable>
#include <map>
#include <mutex>
#include <set>
#include <sstream>
#include <thread>

#include "engine/Log.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

// ---- The folder

// The folder that an environment variable names. A relative or an empty one doesn't count, as it would lead elsewhere
// with every start.
std::optional<fs::path> folderNamedBy(const char* variable) {
  const auto* path = std::getenv(variable);
  return path && fs::path(path).is_absolute() ? std::optional<fs::path>(path) : std::nullopt;
}

// Without HOME, the system still knows whose process this is.
fs::path defaultFolder() {
  if (const auto data = folderNamedBy("XDG_DATA_HOME")) return *data / APP_FOLDER;
  const auto home = folderNamedBy("HOME");
  const auto* user = home ? nullptr : getpwuid(getuid());
  return home.value_or(user ? user->pw_dir : ".") / ".local/share" / APP_FOLDER;
}

class Journal;

struct Place {
  fs::path folder = defaultFolder();
  std::shared_ptr<Disk> disk = std::make_shared<Disk>();
  std::shared_ptr<Journal> journal;  // from the first use on
};
Place& place() {
  static Place place;
  return place;
}
Disk& disk() {
  return *place().disk;
}

// ---- Versions. A file has two, which say the same, and each has a checksum beside it.

fs::path hidden(const fs::path& file, const char* kind) {
  return file.parent_path() / ("." + file.filename().string() + kind);
}
// The second copy of a file. It holds the same as the file, in spite of its name, under which players' folders have it.
fs::path copyOf(const fs::path& file) {
  return hidden(file, ".previous");
}
fs::path checksumOf(const fs::path& version) {
  return hidden(version, ".sum");
}

// FNV-1a, written twice: a checksum that is damaged itself must not condemn a whole file.
std::string checksum(std::string_view content) {
  std::uint64_t sum = 0xcbf29ce484222325;
  for (const unsigned char byte : content) sum = (sum ^ byte) * 0x100000001b3;
  const std::string line = std::to_string(sum) + '\n';
  return line + line;
}

void write(const fs::path& file, const std::optional<std::string>& content) {
  if (!content) return disk().remove(file);
  disk().write(file, *content);
  disk().flush(file);
}

// Writes the copy and then the file, so that at any moment one of them is whole.
bool put(const fs::path& file, const std::optional<std::string>& content) {
  try {
    for (const fs::path& version : {copyOf(file), file}) {
      write(version, content);
      write(checksumOf(version), content ? std::optional(checksum(*content)) : std::nullopt);
    }
    return true;
  } catch (const FileError& error) {
    Log::error(error.what());
    return false;
  }
}

// An error can pass, so the device is asked again before it counts.
std::optional<std::string> readPatiently(const fs::path& file) {
  for (int tries = 3;; --tries) {
    try {
      return disk().read(file);
    } catch (const FileError&) {
      if (tries == 1) throw;
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
  }
}

// ---- The journal

// The content of each file that changes; nothing for one that goes.
using Changes = std::map<std::string, std::optional<std::string>>;

std::string toText(const Changes& changes) {
  std::string text;
  for (const auto& [file, content] : changes) {
    text += std::to_string(file.size()) + (content ? " + " + std::to_string(content->size()) : " - 0") + '\n';
    text += file + content.value_or("");
  }
  return checksum(text) + text;
}

// The changes that a journal holds; nothing when its end is missing or any of it is damaged.
std::optional<Changes> fromText(const std::string& text) {
  const std::size_t start = text.find('\n', text.find('\n') + 1) + 1;
  if (start == 0 || checksum(std::string_view(text).substr(start)) != text.substr(0, start)) return std::nullopt;
  Changes changes;
  std::istringstream stream(text.substr(start));
  const auto take = [&stream](std::size_t size) {
    std::string part(size, '\0');
    stream.read(part.data(), static_cast<std::streamsize>(size));
    return part;
  };
  std::size_t nameSize = 0, contentSize = 0;
  for (char sign; stream >> nameSize >> sign >> contentSize;) {
    stream.get();
    const std::string file = take(nameSize);
    changes[file] = sign == '+' ? std::optional(take(contentSize)) : std::nullopt;
  }
  return changes;
}

// Each save writes a journal of its own: all that was saved and isn't in its file yet. So the newest whole one says
// everything that the files don't, whatever became of the others. A thread flushes it, then writes the files, and then
// removes it. A start that finds one goes on from there.
class Journal {
 public:
  explicit Journal(fs::path folder) : folder_(std::move(folder)) {
    std::set<int> numbers;
    for (const std::string& name : disk().list(folder_)) {
      if (name.starts_with(Name)) numbers.insert(std::atoi(name.substr(Name.size()).c_str()));
    }
    if (numbers.empty()) return;
    oldest_ = *numbers.begin();
    last_ = flushed_ = done_ = *numbers.rbegin();
    for (auto number = numbers.rbegin(); number != numbers.rend() && news_.empty(); ++number)
      news_ = readWhole(*number);
    save();
  }
  ~Journal() {
    std::unique_lock lock(mutex_);
    changed_.wait(lock, [&] { return done_ == last_; });
  }

  void keep(const std::string& file, std::optional<std::string> content) {
    const std::lock_guard lock(mutex_);
    news_[file] = std::move(content);
  }

  // The change of a file that isn't in its place on the disk yet, if there is one: its content, or that it is gone.
  // `read` asks for it first.
  std::optional<std::optional<std::string>> find(const std::string& file) {
    const std::lock_guard lock(mutex_);
    for (const Changes* const changes : {&news_, &saved_}) {
      if (const auto change = changes->find(file); change != changes->end()) return change->second;
    }
    return std::nullopt;
  }

  void save() {
    const std::lock_guard lock(mutex_);
    if (isHeldBack_ || (news_.empty() && !isRefusedLate_)) return;
    Changes all = news_;
    all.insert(saved_.begin(), saved_.end());
    try {
      disk().write(fileOf(last_ + 1), toText(all));
    } catch (const FileError& error) {
      Log::error(error.what());
      refusal_ = error.reason;
      return;
    }
    if (!isRefusedLate_) refusal_.reset();
    ++last_;
    saved_ = std::move(all);
    news_.clear();
    if (!thread_.joinable()) thread_ = std::jthread([this](std::stop_token stop) { run(stop); });
    changed_.notify_all();
  }

  bool flush() {
    std::unique_lock lock(mutex_);
    changed_.wait(lock, [&] { return flushed_ == last_ || done_ == last_; });
    return news_.empty() && flushed_ == last_;
  }

  void forgetNews() {
    const std::lock_guard lock(mutex_);
    news_.clear();
  }
  void holdBack(bool hold) {
    const std::lock_guard lock(mutex_);
    isHeldBack_ = hold;
  }
  bool isHeldBack() {
    const std::lock_guard lock(mutex_);
    return isHeldBack_;
  }
  bool isFlushed() {
    const std::lock_guard lock(mutex_);
    return news_.empty() && flushed_ == last_;
  }
  std::optional<FileError::Reason> refusal() {
    const std::lock_guard lock(mutex_);
    return refusal_;
  }

 private:
  static constexpr std::string_view Name = ".journal.";

  fs::path fileOf(int number) const { return folder_ / (std::string(Name) + std::to_string(number)); }

  // The changes of a journal. The last one may be torn: then its save never happened. One that can't be read now may be
  // whole, and must stay.
  Changes readWhole(int number) {
    try {
      return fromText(readPatiently(fileOf(number)).value_or("")).value_or(Changes());
    } catch (const FileError& error) {
      Log::error(error.what());
      isHeldBack_ = true;
      return {};
    }
  }

  void run(std::stop_token stop) {
    std::unique_lock lock(mutex_);
    while (changed_.wait(lock, stop, [&] { return done_ < last_; })) {
      const int number = last_;
      const Changes changes = saved_;
      lock.unlock();
      const std::set<std::string> inPlace = bringToDisk(number, changes);
      lock.lock();
      done_ = number;
      std::erase_if(saved_, [&](const auto& change) {
        return inPlace.contains(change.first) && changes.at(change.first) == change.second;
      });
      changed_.notify_all();
    }
  }

  // Writes a journal's changes into their files, and gives those that need no journal any more. The others come with
  // the next save, or at the next start.
  std::set<std::string> bringToDisk(int number, const Changes& changes) {
    std::set<std::string> inPlace;
    try {
      disk().flush(fileOf(number));
      disk().flush(folder_);
      {
        const std::lock_guard lock(mutex_);
        flushed_ = number;
        if (std::exchange(isRefusedLate_, false)) refusal_.reset();
        changed_.notify_all();
      }
      for (; oldest_ < number; ++oldest_) disk().remove(fileOf(oldest_));

      std::set<fs::path> folders;
      for (const auto& [file, content] : changes) {
        if (!put(folder_ / file, content)) continue;
        folders.insert((folder_ / file).parent_path());
        inPlace.insert(file);
      }
      for (const fs::path& folder : folders) disk().flush(folder);
      if (inPlace.size() == changes.size()) disk().remove(fileOf(number));
      return inPlace;
    } catch (const FileError& error) {
      Log::error(error.what());
      const std::lock_guard lock(mutex_);
      if (flushed_ < number) refusal_ = error.reason, isRefusedLate_ = true;
      return {};
    }
  }

  const fs::path folder_;
  std::mutex mutex_;
  std::condition_variable_any changed_;
  Changes news_;   // kept, and not saved yet
  Changes saved_;  // in the last journal, and not in its file yet
  bool isHeldBack_ = false;
  std::optional<FileError::Reason> refusal_;
  bool isRefusedLate_ = false;  // a network disk takes everything, and may say only at the flush that it is full
  // The last journal, the last that outlasts a power cut, and the last that the thread has worked through.
  int last_ = 0, flushed_ = 0, done_ = 0;
  int oldest_ = 1;
  std::jthread thread_;
};

Journal& journal() {
  auto& journal = place().journal;
  if (!journal) journal = std::make_shared<Journal>(place().folder);
  return *journal;
}

// ---- Reading

// One version of a file, as it was found.
struct Version {
  enum class State { Missing, Whole, Damaged, Unreadable };
  State state = State::Missing;
  std::string content;
};

// Whether the content fits the checksum beside a version; `otherwise` if there is none that can be used.
bool fitsChecksum(const fs::path& version, const std::string& content, bool otherwise) {
  std::string kept;
  try {
    kept = disk().read(checksumOf(version)).value_or("");
  } catch (const FileError&) {  // as good as none
  }
  const std::size_t half = kept.size() / 2;
  const bool isUsable = half > 0 && kept.substr(0, half) == kept.substr(half) && kept.ends_with('\n');
  return isUsable ? kept == checksum(content) : otherwise;
}

Version::State judge(const std::string& name, const std::string& content, const Files::Check& check) {
  std::string reason;
  try {
    if (!check || check(content)) return Version::State::Whole;
  } catch (const std::exception& error) {
    reason = std::string(": ") + error.what();
  }
  Log::error("The file " + name + " is damaged" + reason);
  return Version::State::Damaged;
}

Version examine(const fs::path& file, const Files::Check& check) {
  try {
    auto content = readPatiently(file);
    if (!content) return {};
    const auto whole = [&](const std::string& text) {
      if (!fitsChecksum(file, text, true)) throw FileError("it doesn't fit its checksum");
      return !check || check(text);
    };
    const auto state = judge(file.string(), *content, whole);
    return {state, std::move(*content)};
  } catch (const FileError& error) {
    Log::error(error.what());
    return {Version::State::Unreadable, {}};
  }
}

// So that somebody can still look at it when the game has written a new file in its place.
void setAside(const fs::path& file, const Version& version) {
  if (version.state != Version::State::Damaged) return;
  try {
    disk().write(hidden(file, ".damaged"), version.content);
  } catch (const FileError& error) {
    Log::error(error.what());
  }
}

}

const fs::path& Files::folder() {
  return place().folder;
}
void Files::setFolder(fs::path folder) {
  close();
  place().folder = std::move(folder);
}
void Files::setDisk(std::shared_ptr<Disk> disk) {
  close();
  place().disk = std::move(disk);
}

// Where the folder can't be locked at all, the game runs: its saves will say what is wrong.
bool Files::claimFolder() {
  std::error_code ignored;
  fs::create_directories(folder(), ignored);
  static int claim = -1;
  if (claim >= 0) ::close(claim);
  claim = open(folder().c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  return flock(claim, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}

void Files::keep(const std::string& file, std::optional<std::string> content) {
  journal().keep(file, std::move(content));
}
void Files::save() {
  journal().save();
}
std::optional<FileError::Reason> Files::refusal() {
  return journal().refusal();
}
void Files::holdBack(bool hold) {
  journal().holdBack(hold);
}
bool Files::isHeldBack() {
  return journal().isHeldBack();
}
void Files::forgetUnsaved() {
  journal().forgetNews();
}
bool Files::isFlushed() {
  return journal().isFlushed();
}
bool Files::flush() {
  journal().save();
  return journal().flush();
}
void Files::close() {
  if (place().journal) place().journal->save();
  place().journal.reset();
}

std::optional<std::string> Files::read(const fs::path& file, const Check& check) {
  using enum Version::State;
  if (auto kept = journal().find(file.string())) {
    if (!*kept || judge(file.string(), **kept, check) == Whole) return *kept;
    throw FileLost("What was last saved of " + file.string() + " can't be used");
  }
  const auto path = folder() / file;
  Version newest = examine(path, check);
  if (newest.state == Whole) return std::move(newest.content);
  Version copy = examine(copyOf(path), check);
  // Whoever deletes a file here deletes its checksum, too.
  const bool wasThere = newest.state != Missing || copy.state != Missing || disk().exists(checksumOf(path));
  if (!wasThere) return {};

  // A file that can't be read now may be whole, so only a copy that surely says the same can stand in for it.
  if (copy.state == Whole && (newest.state != Unreadable || fitsChecksum(path, copy.content, false))) {
    setAside(path, newest);
    if (newest.state != Unreadable) keep(file.string(), copy.content);
    return std::move(copy.content);
  }
  if (newest.state == Unreadable || copy.state == Unreadable) {
    throw FileError("No version of " + path.string() + " can be read");
  }
  setAside(path, newest.state == Damaged ? newest : copy);
  keep(file.string(), std::nullopt);
  throw FileLost("No whole version of " + path.string() + " is left");
}

bool Files::exists(const fs::path& file) {
  if (const auto kept = journal().find(file.string())) return kept->has_value();
  const auto path = folder() / file;
  return disk().exists(path) || disk().exists(copyOf(path));
}

void Files::write(const fs::path& file, std::string_view content) {
  const auto path = folder() / file, fresh = hidden(path, ".new");
  try {
    disk().write(fresh, content);
    disk().rename(fresh, path);
  } catch (const FileError&) {
    disk().remove(fresh);
    throw;
  }
}

void Files::remove(const fs::path& file) {
  put(folder() / file, std::nullopt);
}

std::vector<std::string> Files::list(const fs::path& folder) {
  std::vector<std::string> names = disk().list(Files::folder() / folder);
  std::erase_if(names, [](const std::string& name) { return name.starts_with('.'); });
  std::ranges::sort(names);
  return names;
}

}
