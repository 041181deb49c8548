/*
 * Brings the target folder up to date with the source and cooks again only what has changed. The
 * constructor reads the larder of the last run and lists every dish with its ingredients and a
 * function that makes it. Then cook() compares stamps, keeps the entries of fresh dishes and runs
 * the others on several threads. Their answers form the new larder, which must be in place before
 * old files are cleared away and the index is written, since both steps read it.
 */
#include "Kitchen.h"

#include <atomic>
#include <cstdio>
#include <future>
#include <map>
#include <set>
#include <thread>

#include "Campaign.h"
#include "Drawing.h"
#include "Sheets.h"
#include "Sounds.h"
#include "Tools.h"

namespace fs = std::filesystem;

namespace {
// Everything on screen is set in Roboto Condensed; the others stand in for scripts that it lacks.
const std::string FONT_FOLDER = "/usr/share/fonts/truetype/";
// Only the file name is kept in the target, so no two of these may share one.
const char* const FONTS[] = {
    "roboto/unhinted/RobotoCondensed-Regular.ttf",
    "roboto/unhinted/RobotoCondensed-Bold.ttf",
    "noto/NotoSans-Regular.ttf",
    "noto/NotoSans-Bold.ttf",
    "noto/NotoSansArabic-Bold.ttf",
    "noto/NotoSansDevanagari-Bold.ttf",
    "noto/NotoSansHebrew-Bold.ttf",
    "noto/NotoSansThai-Bold.ttf",
    "noto/NotoSansSymbols-Bold.ttf",
    "noto/NotoSansSymbols2-Regular.ttf",
    "ancient-scripts/Symbola_hint.ttf",
    "droid/DroidSansFallbackFull.ttf",
};

std::pair<long, long> lineAndColumn(const std::string& text, std::size_t byte) {
  const std::string before = text.substr(0, byte > 0 ? byte - 1 : 0);
  return {1 + std::count(before.begin(), before.end(), '\n'), before.size() - (before.rfind('\n') + 1) + 1};
}

using Json = nlohmann::ordered_json;

// A key that stands twice in one object would silently lose its first value, so it spoils the file.
Json readJson(const fs::path& file) {
  const std::string text = readFile(file);
  std::vector<std::set<std::string>> keysOfOpenObjects;
  // A stack with one set of keys for each open object, so the same key may stand again in a nested
  // or neighbouring object.
  const auto refuseDoubles = [&](int, Json::parse_event_t event, Json& parsed) {
    if (event == Json::parse_event_t::object_start) keysOfOpenObjects.emplace_back();
    if (event == Json::parse_event_t::object_end) keysOfOpenObjects.pop_back();
    if (event == Json::parse_event_t::key && !keysOfOpenObjects.back().insert(parsed).second) {
      throw std::runtime_error(file.string() + ": " + parsed.dump() + " stands twice in one object");
    }
    // False would drop the value from the result.
    return true;
  };
  try {
    // The last two arguments let errors throw and allow comments in the files. The complaint about
    // doubles is no parse_error, so it passes the catch below.
    return Json::parse(text, refuseDoubles, true, true);
  } catch (const Json::parse_error& error) {
    const auto [line, column] = lineAndColumn(text, error.byte);
    std::string what = error.what();
    // Cuts off what the library puts before "syntax error"; a message without these words stays
    // whole.
    what = what.substr(what.find("syntax error") == std::string::npos ? 0 : what.find("syntax error"));
    throw Spoiled(file.string() + ":" + std::to_string(line), column, what);
  }
}

// One object with the members of all these files.
Json joined(const Paths& parts) {
  Json table = Json::object();
  for (const fs::path& part : parts) {
    const Json members = readJson(part);
    for (const auto& [key, value] : members.items()) {
      if (table.contains(key)) throw std::runtime_error(part.string() + ": \"" + key + "\" stands in another part too");
      table[key] = value;
    }
  }
  return table;
}
}

Kitchen::Kitchen(const Path& source, const Path& target) : _source(source), _target(target), _larder(Json::object()) {
  const Path larder = _target.string() + ".larder";
  // The last argument turns exceptions off, so a damaged larder gives a value that is no object.
  // It is then replaced by an empty one, and everything is cooked anew.
  if (fs::exists(larder)) _larder = Json::parse(readFile(larder), nullptr, false);
  if (!_larder.is_object()) _larder = Json::object();
  readMenu();
}

// The name is the key in the larder, so it has to be unique on the menu.
void Kitchen::add(const std::string& name, Paths ingredients, std::function<Json()> cook) {
  _menu.push_back({name, std::move(ingredients), std::move(cook)});
}

void Kitchen::readMenu() {
  std::map<Path, Paths> drawings, tables;
  Paths files;
  for (const auto& entry : fs::recursive_directory_iterator(_source))
    if (entry.is_regular_file()) files.push_back(entry.path());
  // The iterator promises no order, but stamps depend on the order of ingredients, and joined
  // tables on that of their parts.
  std::sort(files.begin(), files.end());

  for (const Path& file : files) {
    const Path place = fs::relative(file, _source), kind = file.extension();
    const auto answer = [](const Path& made) { return Json{{"files", {made}}}; };
    if (kind == ".svg") {
      if (file.filename() != "palette.svg") drawings[place.parent_path()].push_back(file);
    } else if (kind == ".sox") {
      // Cooking happens long after this loop, so the functions hold copies of file and place.
      add(place, {file}, [=, this] {
        Json files;
        for (const Path& made : synthesise(file, _target / place.parent_path()))
          files.push_back(fs::relative(made, _target));
        return Json{{"files", files}};
      });
    } else if (kind == ".abc") {
      const Path made = Path(place).replace_extension(".ogg");
      add(place, {file}, [=, this] { return play(file, *place.begin() == "music", _target / made), answer(made); });
    } else if (place == "DataLevel/Campaign.json") {
      // This case and the next must come before the general one for .json, which would cook each
      // file by itself.
      add(place, Campaign(_source).ingredients(), [this] { return writeLevels(); });
    } else if (place.parent_path().extension() == ".parts") {
      // All files of one such folder become one table: a/words.parts/x.json goes into
      // a/words.json.
      tables[place.parent_path().replace_extension(".json")].push_back(file);
    } else if (kind == ".json") {
      // Read while cooking, not here, so that a spoiled file costs only its own dish.
      add(place, {file}, [=, this] { return cookText(place, readJson(file)); });
    } else {
      add(place, {file}, [=, this] { return writeFile(_target / place, readFile(file)), answer(place); });
    }
  }
  for (const auto& [table, parts] : tables) {
    add(table, parts, [this, table, parts] { return cookText(table, joined(parts)); });
  }
  for (const auto& [folder, inside] : drawings) {
    Paths ingredients = inside;
    // Palettes are ingredients though they are not drawn themselves: a change in one gives a new
    // stamp to each folder that borrows from it.
    for (const Path& palette : Drawing::palettesOf(fs::absolute(_source / folder))) ingredients.push_back(palette);
    add(folder, ingredients, [=, this, folder = folder, inside = inside] { return cookPictures(folder, inside); });
  }
  for (const Path font : FONTS) {
    const Path made = "fonts" / font.filename();
    add(made, {FONT_FOLDER / font},
        [=, this] { return writeFile(_target / made, readFile(FONT_FOLDER / font)), Json{{"files", {made}}}; });
  }
}

Kitchen::Json Kitchen::cookPictures(const Path& folder, const Paths& drawings) const {
  Json files = Json::array(), index = Json::object();
  std::vector<Picture> pictures;
  // For pictures/ui/icons this is ui/icons, and for pictures itself a single dot.
  const Path prefix = folder.lexically_relative("pictures");
  struct Drawn {
    std::vector<Picture> inside;
    Json rig, lines;
  };
  std::vector<std::future<Drawn>> drawn;
  // The tasks refer to paths in drawings. If one fails, the futures left over still wait for their
  // tasks when destroyed, so these references hold.
  for (const Path& file : drawings)
    drawn.push_back(std::async(std::launch::async, [&file] {
      Drawing drawing(file);
      std::vector<Picture> inside = drawing.pictures();
      return Drawn{std::move(inside), drawing.rig(), drawing.lines()};
    }));
  const auto write = [&](const std::string& name, const Json& places) {
    // A drawing without places or lines leaves no file behind.
    if (places.empty()) return;
    const Path made = (folder / name).replace_extension(".json");
    files.push_back(made);
    writeFile(_target / made, places.dump());
  };
  for (std::size_t i = 0; i < drawn.size(); ++i) {
    // Taken in the order of the drawings, not in that of finishing, so the same input fills the
    // sheets in the same order.
    auto [inside, rig, lines] = drawn[i].get();
    std::move(inside.begin(), inside.end(), std::back_inserter(pictures));
    write("rig", rig);
    write(drawings[i].filename(), lines);
  }

  std::string sheetName = prefix == "." ? "pictures" : prefix.string();
  std::replace(sheetName.begin(), sheetName.end(), '/', '-');
  int number = 0;
  // Sheets point into pictures, which must therefore not grow or move from here on. The first
  // sheet has no number: ui-icons.sheet, then ui-icons-2.sheet.
  for (const Sheet& sheet : pack(pictures)) {
    const std::string name = sheetName + (++number > 1 ? "-" + std::to_string(number) : "") + ".sheet";
    sheet.image.saveSheet(_target / "sheets" / name);
    files.push_back("sheets/" + name);
    for (const auto& [picture, x, y] : sheet.places) {
      const std::string path = (prefix / picture->name).lexically_normal();
      if (index.contains(path)) throw std::runtime_error(picture->source + ": there are two pictures called " + path);
      const Image& image = picture->image;
      // Readers find these values by position: sheet, place, trimmed size and full size, then the
      // trimmed left and top, the pivot, the pixels per unit and last the border, if there is one.
      // writeIndex relies on the sheet being first.
      Json& row = index[path] = {name, x, y, image.width(), image.height(), picture->width, picture->height};
      row.insert(row.end(), {picture->left, picture->top});
      row.insert(row.end(), {picture->pivotX, picture->pivotY, picture->pixelsPerUnit});
      for (int side : picture->border) row.push_back(side);
    }
  }
  return {{"files", files}, {"pictures", index}};
}

Kitchen::Json Kitchen::cookText(const Path& place, const Json& content) const {
  writeFile(_target / place, content.dump());
  return {{"files", {place}}};
}

Kitchen::Json Kitchen::writeLevels() const {
  const Campaign campaign(_source);
  Json files;
  for (int number = campaign.first(); number <= campaign.last(); ++number) {
    const Path made = "DataLevel/Default/InGame/level_" + std::to_string(number) + ".json";
    writeFile(_target / made, campaign.level(number).dump());
    files.push_back(made);
  }
  return {{"files", files}};
}

// Changes with any ingredient and with the kitchen itself.
std::string Kitchen::stamp(const Dish& dish) const {
  // On Linux this is the running program itself, so a rebuilt kitchen cooks everything again. It
  // is read once for all dishes.
  static const std::size_t kitchen = std::hash<std::string>()(readFile("/proc/self/exe"));
  std::size_t stamp = kitchen;
  for (const Path& file : dish.ingredients)
    stamp = stamp * 31 + std::hash<std::string>()(file.filename().string() + '\n' + readFile(file));
  return std::to_string(stamp);
}

bool Kitchen::isFresh(const Dish& dish, const std::string& stamp) const {
  // The entry must be known to exist before it is indexed, as a constant object can't add a
  // missing key.
  if (!_larder.contains(dish.name) || _larder[dish.name]["stamp"] != stamp) return false;
  const Json& files = _larder[dish.name]["files"];
  return std::all_of(files.begin(), files.end(),
                     [&](const Json& file) { return fs::exists(_target / file.get<std::string>()); });
}

bool Kitchen::cook() {
  struct Pot {
    const Dish* dish;
    std::string stamp;
    std::packaged_task<Json()> cook;
  };
  std::vector<Pot> pots;
  const Json before = _larder;
  Json now = Json::object();
  for (const Dish& dish : _menu) {
    // Taken before cooking, so an ingredient saved in the meantime no longer fits the stamp and is
    // cooked next time.
    const std::string stamp = this->stamp(dish);
    if (isFresh(dish, stamp)) {
      now[dish.name] = before[dish.name];
    } else {
      // The pot points into the menu, which must not change until the end. The packaged task keeps
      // an exception for its future, so none escapes from a thread.
      pots.push_back({&dish, stamp, std::packaged_task<Json()>(dish.cook)});
    }
  }
  // With no pots, every dish was there before; an equal count then means that none is gone. If one
  // of ten was removed, nine remain and the clearing has to run.
  if (pots.empty() && now.size() == before.size()) return true;

  std::atomic<std::size_t> next = 0;
  // The number of processors may be reported as 0.
  std::vector<std::jthread> cooks(std::max(1u, std::thread::hardware_concurrency()));
  for (std::jthread& cook : cooks)
    cook = std::jthread([&] {
      // The atomic counter hands each pot to exactly one thread.
      for (std::size_t i; (i = next++) < pots.size();) pots[i].cook();
    });
  // Destroying the threads joins them, so all pots are done after this.
  cooks.clear();

  bool isWell = true;
  for (Pot& pot : pots) {
    const std::string& name = pot.dish->name;
    try {
      now[name] = pot.cook.get_future().get();
      now[name]["stamp"] = pot.stamp;
    } catch (const std::exception& error) {
      std::fprintf(stderr, "%s\n", error.what());
      // The empty stamp below fits no real one, so the dish is tried again next time, while its
      // old files stay listed and are not cleared away.
      isWell = false;
      // The last good one stays on the table.
      if (before.contains(name)) (now[name] = before[name])["stamp"] = "";
    }
  }
  _larder = std::move(now);
  clearAway(before);
  writeIndex();
  // Written last: if a step above throws, the old larder stays and the changed dishes are cooked
  // again.
  writeFile(_target.string() + ".larder", _larder.dump());
  return isWell;
}

// Removes what was made from files that are gone.
void Kitchen::clearAway(const Json& before) const {
  // Compared by file, not by dish, so a file that has moved from one dish to another stays.
  std::set<std::string> wanted;
  for (const Json& dish : _larder)
    for (const Json& file : dish["files"]) wanted.insert(file);
  for (const Json& dish : before)
    for (const Json& file : dish["files"])
      if (!wanted.contains(file)) fs::remove(_target / file.get<std::string>());
}

void Kitchen::writeIndex() const {
  Json sheets = Json::array(), pictures = Json::object();
  std::map<std::string, std::size_t> numbers;
  for (const Json& dish : _larder) {
    if (!dish.contains("pictures")) continue;
    for (const auto& [name, row] : dish["pictures"].items()) {
      // The size is taken before the insertion, so new sheets get 0, 1, 2 in the order of the
      // list, and a known sheet keeps its number.
      const auto [sheet, isNew] = numbers.try_emplace(row[0], numbers.size());
      if (isNew) sheets.push_back(row[0]);
      (pictures[name] = row)[0] = sheet->second;
    }
  }
  writeFile(_target / "pictures.json", Json{{"sheets", sheets}, {"pictures", pictures}}.dump());
}
