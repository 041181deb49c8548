// Holds the content and the code against each other, as a whole: all that one of them names, the other has, and
// nothing stands in either that nobody uses.
#include <fstream>
#include <nlohmann/json.hpp>
#include <set>
#include <sstream>

#include "battle/effects/TextDamageManager.h"
#include "battle/hud/UIWithLoot.h"
#include "battle/lane/LevelCommander.h"
#include "battle/levels/LevelCampain1.h"
#include "battle/levels/LevelManager.h"
#include "battle/units/BarCharacter.h"
#include "battle/units/CommanderTower.h"
#include "commander/BotFormation.h"
#include "engine/animation/SkeletonData.h"
#include "engine/drawing/Display.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/Text.h"
#include "framework/ui/DataUIBase.h"
#include "framework/ui/MutilLanguage.h"
#include "framework/ui/Pop.h"
#include "framework/ui/TextMutil.h"
#include "framework/ui/UIManager.h"
#include "records/tables/DataResSO.h"
#include "shop/packs/IAPManager.h"
#include "support/GameTest.h"
#include "widgets/resources/ResUi.h"
#include "widgets/tanks/Mood.h"

namespace {

namespace fs = std::filesystem;
using engine::Json;
using Names = std::set<std::string, std::less<>>;

// The content is cooked into a folder of the build, which stands in the project.
fs::path project() {
  return engine::Content::folder().parent_path().parent_path();
}

std::string textOf(const fs::path& file) {
  std::ostringstream text;
  text << std::ifstream(file).rdbuf();
  return std::move(text).str();
}

std::vector<fs::path> filesBelow(const fs::path& folder, std::string_view extension) {
  std::vector<fs::path> files;
  for (const auto& entry : fs::recursive_directory_iterator(folder)) {
    if (entry.path().extension() == extension) files.push_back(entry.path());
  }
  std::ranges::sort(files);
  return files;
}

// What follows each `before` in a text, as long as `belongs` says so.
template <class Belongs>
void collect(Names& found, std::string_view text, std::string_view before, Belongs belongs) {
  for (auto at = text.find(before); at != text.npos; at = text.find(before, at)) {
    const auto from = at += before.size();
    while (at < text.size() && belongs(text[at])) ++at;
    found.emplace(text.substr(from, at - from));
  }
}
bool inName(char letter) {
  return std::isalnum(static_cast<unsigned char>(letter)) || letter == '_';
}
bool inQuotes(char letter) {
  return letter != '"';
}

// All sources of the game but the table of screens, which names every screen.
std::string code() {
  std::string all;
  for (const fs::path& file : filesBelow(project() / "src", ".cpp")) {
    if (file.filename() != "DataUIBase.cpp") all += textOf(file);
  }
  for (const fs::path& file : filesBelow(project() / "src", ".h")) all += textOf(file);
  return all;
}

// The cooked JSON files by their paths, without the levels that the kitchen writes.
std::map<std::string, std::string> contentFiles() {
  std::map<std::string, std::string> files;
  for (const fs::path& file : filesBelow(engine::Content::folder(), ".json")) {
    const std::string path = file.lexically_relative(engine::Content::folder()).replace_extension();
    if (!path.starts_with("DataLevel/Default/") && !path.starts_with("Langs/")) files[path] = textOf(file);
  }
  return files;
}

std::string allContent() {
  std::string all;
  for (const auto& [path, text] : contentFiles()) all += text;
  return all;
}

std::vector<UIName> allScreens() {
  std::vector<UIName> screens;
  for (const UIName name : engine::allOf<UIName>()) {
    if (DataUIBase::Of(name)) screens.push_back(name);
  }
  return screens;
}

std::map<std::string, std::string> textsIn(const std::string& language) {
  std::vector<std::string> paths = engine::Content::list("Langs/" + language);
  paths.push_back("Langs/" + language);
  std::map<std::string, std::string> texts;
  for (const std::string& path : paths) {
    const Json file = *engine::Content::json(path);
    for (const auto& [key, text] : file.items()) {
      EXPECT_TRUE(texts.emplace(key, text).second) << key << " is defined twice, the second time in " << path;
    }
  }
  return texts;
}

using Checker = GameTest;

// A template that is only included may lean on what its includer adds, so it is checked as a part of that.
TEST_F(Checker, EveryTemplateLoads) {
  Names included;
  collect(included, allContent(), R"("include":")", inQuotes);
  for (const auto& [path, text] : contentFiles()) {
    const bool isTemplate = text.find(R"("components":)") != text.npos || text.find(R"("include":)") != text.npos;
    if (!isTemplate || included.contains(path)) continue;
    EXPECT_TRUE(path.starts_with("Rig/") ? bool(engine::SkeletonData::load(path)) : bool(engine::Template::load(path)))
        << path;
  }
}

// A picture that is missing is an error line by itself.
TEST_F(Checker, EveryFaceHasItsMoods) {
  for (const auto& [path, text] : contentFiles()) {
    if (!path.starts_with("Rig/") || path.starts_with("Rig/Kit/")) continue;
    const auto figure = engine::SkeletonData::load(path);
    if (figure->bone("face") < 0) continue;
    for (const Mood mood : engine::allOf<Mood>()) {
      EXPECT_TRUE(mood == Mood::Plain || figure->animation(engine::nameOf(mood)))
          << path << ": " << engine::nameOf(mood);
    }
  }
}

TEST_F(Checker, EveryTextIsThereInBothLanguagesWithTheSameMarkers) {
  const auto markersOf = [](const std::string& text) {
    Names markers;
    collect(markers, text, "{", [](char letter) { return letter != '}'; });
    return markers;
  };
  const auto english = textsIn("default"), vietnamese = textsIn("vi");
  for (const auto& [key, text] : english) {
    if (!vietnamese.contains(key)) {
      ADD_FAILURE() << key << " has no Vietnamese text";
    } else {
      EXPECT_EQ(markersOf(vietnamese.at(key)), markersOf(text)) << key;
    }
  }
  for (const auto& [key, text] : vietnamese) EXPECT_TRUE(english.contains(key)) << key << " has no English text";

  // A key that is put together, or only chosen, while the game runs is an error line when it is asked for.
  Names keys;
  collect(keys, allContent(), R"("key":")", inQuotes);
  const std::string sources = code();
  for (const char* call : {"ShowToast(\"", "GetToastNoti(\"", "getStringWithKey(\"", "getStringWithKeyNormal(\""}) {
    collect(keys, sources, call, inQuotes);
  }
  for (const std::string& key : keys) {
    EXPECT_TRUE(key.empty() || key.ends_with('_') || english.contains(key)) << "there is no text " << key;
  }
}

// Names may be put together: "dungeon_floor_{0}" asks for all texts that begin with it, and "Flags/" for all flags.
TEST_F(Checker, EveryTextPictureAndSoundIsAskedForBySomebody) {
  Names quoted, asked;
  collect(quoted, code(), "\"", inQuotes);
  for (const auto& [path, text] : contentFiles()) {
    if (path != "pictures") collect(quoted, text, "\"", inQuotes);
  }
  for (const std::string& text : quoted) collect(asked, "}" + text, "}", [](char letter) { return letter != '{'; });

  std::vector<std::string> beginnings, endings;
  for (const std::string& part : asked) {
    if (part.size() < 4 || !std::ranges::all_of(part, inName)) continue;
    if (part.back() == '_') beginnings.push_back(part);
    if (part.front() == '_') endings.push_back(part);
  }
  for (const auto& [key, text] : textsIn("default")) {
    const auto begins = [&key = key](const std::string& part) { return key.starts_with(part); };
    const auto holds = [&key = key](const std::string& part) { return engine::contains(key, part); };
    EXPECT_TRUE(asked.contains(key) || std::ranges::any_of(beginnings, begins) || std::ranges::any_of(endings, holds))
        << "nobody asks for the text " << key;
  }

  // A figure is drawn from all its parts, and what moves on a map stands there behind its motion: "Bob sardine".
  const Json index = *engine::Content::json("pictures");
  const Json& pictures = index["pictures"];
  Names moving;
  for (const std::string& text : quoted) collect(moving, text, " ", inQuotes);
  for (const auto& [path, place] : pictures.items()) {
    const std::string folder = path.substr(0, path.rfind('/')), name = path.substr(folder.size() + 1);
    const bool isOfFigure = pictures.contains(folder + "/body");
    const bool isOnMap = folder.starts_with("maps/") && moving.contains(name);
    const bool isSaucer = path.starts_with("rewards/saucer-");  // of the same colours as the cells
    EXPECT_TRUE(asked.contains(path) || asked.contains(folder + "/") || isOfFigure || isOnMap || isSaucer)
        << "nobody shows the picture " << path;
  }
  for (const fs::path& sound : filesBelow(engine::Content::folder() / "sounds", ".ogg")) {
    const std::string path = sound.lexically_relative(engine::Content::folder()).replace_extension();
    EXPECT_TRUE(asked.contains(path)) << "nobody plays the sound " << path;
  }
}

// The campaign's levels are drawn by lot. But whoever is new there comes for sure, in the level that his row names.
TEST_F(Checker, EveryNewcomerIsMetInHisLevel) {
  const fs::path file = project() / "content/DataLevel/Campaign.json";
  const Json rules = engine::parseJson(textOf(file), file.string());
  for (const Json& unit : rules["units"]) {
    const int level = unit["from"];
    const bool isFoe = unit["role"] == "main" || unit["role"] == "miniBoss" || unit["role"] == "plane";
    if (!isFoe || level < rules["first"]) continue;
    const auto isHe = [&](const DataTypeResource& foe) {
      return unit["type"] == engine::format("{0} {1}", engine::nameOf(foe.resType), foe.id);
    };
    EXPECT_TRUE(std::ranges::any_of(LevelCampain1::FoesOf(level), isHe)) << unit["name"] << ", level " << level;
  }
}

void collectGifts(Names& gifts, const Json& content) {
  if (!content.is_structured()) return;
  if (content.contains("amount") && content.contains("type") && content["type"].is_string()) {
    gifts.emplace(content["type"]);
  }
  for (const Json& part : content) collectGifts(gifts, part);
}

TEST_F(Checker, EveryTicketIsWonSomewhereWithoutMoney) {
  Names gifts;
  for (const auto& [path, text] : contentFiles()) {
    if (path != "Data/Packs") collectGifts(gifts, Json::parse(text));
  }
  for (const DB_Res& res : hub().dbRes->dataRes) {
    if (res.type.resType != RES_type::TicketPlayMode && res.type.resType != RES_type::SpinTicket) continue;
    const std::string kind(engine::nameOf(res.type.resType));
    EXPECT_TRUE(gifts.contains(res.type.id == 0 ? kind : engine::format("{0} {1}", kind, res.type.id))) << res.name;
  }
}

TEST_F(Checker, EveryScreenIsOpenedBySomething) {
  Names opened;
  collect(opened, code(), "UIName::", inName);
  collect(opened, allContent(), R"(":")", inName);
  // One that the game has only as a page of another must work by itself in a test.
  for (const fs::path& test : filesBelow(project() / "tests", ".cpp"))
    collect(opened, textOf(test), "ShowUI(UIName::", inName);
  for (const UIName screen : allScreens()) {
    EXPECT_TRUE(opened.contains(engine::nameOf(screen))) << "nothing opens the screen " << engine::nameOf(screen);
  }
}

// Where a screen only informs, or offers equal choices, Return closes it. Battles have their own keys.
TEST_F(Checker, EveryScreenHasAButtonForReturn) {
  for (const UIName name : allScreens()) {
    const auto screen = UIManager::Instance()->GetUI(name);
    const auto buttons = screen->object().allBelow<engine::Button>(engine::Inactive::Include);
    const auto hasReturn = [](const engine::Button* button) { return std::ranges::count(button->keys, "Return") > 0; };
    if (buttons.empty() || screen.as<UIWithLoot>()) continue;
    EXPECT_TRUE(std::ranges::any_of(buttons, hasReturn)) << engine::nameOf(name);
  }
}

TEST_F(Checker, EveryWindowPops) {
  for (const UIName name : allScreens()) {
    const auto window = UIManager::Instance()->GetUI(name)->object().child("Window");
    EXPECT_TRUE(!window || window->get<Pop>()) << engine::nameOf(name);
  }
}

// Smaller texts are under 2 mm high: on a long phone with 6.5 inches across or, where a long text has shrunk to fit, on
// one that is 16:9 and has 6.
TEST_F(Checker, EveryTextCanBeReadOnAPhone) {
  const std::pair<const char*, int> leastUnits[] = {{"\"fontSize\":", 32}, {"\"smallest\":", 29}};
  const auto inNumber = [](char letter) { return letter >= '0' && letter <= '9'; };
  for (const auto& [path, text] : contentFiles()) {
    if (!path.starts_with("UI/") && !path.starts_with("Popup/")) continue;
    for (const auto& [field, least] : leastUnits) {
      Names sizes;
      collect(sizes, text, field, inNumber);
      for (const std::string& size : sizes) EXPECT_GE(std::stoi(size), least) << path;
    }
  }
}

// A label's own text that is also one of the language files would stay English for everybody.
TEST_F(Checker, NoLabelHoldsATextThatHasTranslations) {
  Names english;
  for (const auto& [key, text] : textsIn("default")) english.insert(text);
  MutilLanguage::Instance().setLang("vi");
  UIManager::Instance()->RefreshUI();
  for (const UIName name : allScreens()) {
    for (const auto* label :
         UIManager::Instance()->GetUI(name)->object().allBelow<engine::Label>(engine::Inactive::Include)) {
      if (label->object().get<TextMutil>() || !english.contains(label->text())) continue;
      ADD_FAILURE() << engine::nameOf(name) << ": " << label->object().name << " says " << label->text();
    }
  }
}

// The engine may offer more than the game takes. So may the game, if a test makes the component do its job.
TEST_F(Checker, EveryComponentOfTheGameStandsInATemplateOrIsAdded) {
  Names own, used;
  for (const fs::path& header : filesBelow(project() / "src", ".h")) {
    if (!header.string().starts_with((project() / "src/engine").string())) {
      collect(own, textOf(header), "DESCRIBED(", inName);
    }
  }
  collect(used, allContent(), "\"", inName);
  const std::string sources = code();
  for (const char* call : {"add<", "add(\"", "SingletonAutoCreate<"}) collect(used, sources, call, inName);
  for (const fs::path& test : filesBelow(project() / "tests", ".cpp")) {
    const std::string text = textOf(test);
    for (const char* call : {"add<", "get<"}) collect(used, text, call, inName);
    Names quoted;  // only a key of a template counts, not a control's path or a message
    collect(quoted, text, "\"", inName);
    for (const std::string& name : quoted) {
      if (own.contains(name) && text.find('"' + name + "\": {") != text.npos) used.insert(name);
    }
  }
  for (const engine::TypeInfo* type : engine::TypeInfo::all()) {
    if (!used.contains(type->name)) continue;
    for (const engine::TypeInfo* base = type->base; base; base = base->base) used.emplace(base->name);
  }
  for (const engine::TypeInfo* type : engine::TypeInfo::all()) {
    if (!type->newComponent || !own.contains(type->name)) continue;
    EXPECT_TRUE(used.contains(type->name)) << "nothing uses the component " << type->name;
  }
}

// Any error line on the way fails the test, and a missing picture, sound, font or text is one.
class ScreenChecker : public GameTest {
 protected:
  using GameTest::GameTest;

  void tryEveryScreen() {
    const auto manager = UIManager::Instance();
    LevelManager::Instance()->Level = 1;  // for the screens that tell of the last battle
    for (const UIName name : allScreens()) {
      const std::size_t linesBefore = writtenLines().size();
      engine::guarded(nullptr, engine::nameOf(name), [&] {
        const auto screen = manager->ShowUI(name);
        run(0.1f);
        screen->RefreshUI();
        engine::Display::shot();
        expectColoursToStay(screen->object());
        expectSceneryToFillTheWidth(screen->object());
        manager->HideAll();
        manager->ShowUI(UIName::Main);
        frame();
      });
      const std::vector<std::string> lines = writtenLines();
      for (const std::string& line : std::span(lines).subspan(linesBefore)) {
        EXPECT_THAT(line, testing::Not(testing::HasSubstr(" has no "))) << "in " << engine::nameOf(name);
      }
    }
  }

  // A button that gets another colour needs the pressed picture of that colour, too.
  static void expectColoursToStay(const engine::Object& screen) {
    for (const std::string colour : {"yellow", "violet", "green", "blue", "grey", "red"}) {
      const auto up = engine::Picture::load("ui/button-" + colour);
      const auto down = engine::Picture::load("ui/button-" + colour + "-pressed");
      for (const engine::Button* button : screen.allBelow<engine::Button>()) {
        const auto image = button->object().get<engine::Image>();
        if (!button->usable() || !button->pressedPicture || !image || image->picture() != up) continue;
        EXPECT_TRUE(button->pressedPicture == down)
            << button->object().path() << " isn't " << colour << " while pressed";
      }
    }
  }

  // A wall, a road or a row of hills. Light may end before the screen does, as it fades out.
  static void expectSceneryToFillTheWidth(const engine::Object& screen) {
    const engine::Vec2 size = engine::Display::size();
    for (const engine::Image* image : screen.allBelow<engine::Image>()) {
      const engine::Frame& frame = *engine::Frame::of(image->object());
      const engine::Vec2 room = frame.rect().size(), picture = image->preferredSize(0);
      // What keeps its shape may be narrower than its frame.
      const float spare = image->keepsAspect ? std::max(0.f, room.x - room.y * picture.x / picture.y) : 0;
      const engine::Vec2 min = frame.toScreen(frame.rect().min + engine::Vec2{spare / 2, 0}),
                         max = frame.toScreen(frame.rect().max - engine::Vec2{spare / 2, 0});
      const bool isCutOff = min.y < -1 || max.y > size.y + 1;
      if (!isCutOff || image->color().a < 1 || max.x - min.x < 0.9f * size.x) continue;
      EXPECT_TRUE(min.x < 1 && max.x > size.x - 1) << image->object().path() << " ends before the screen does";
    }
  }

  // In the shape of the longest phones, 22:9.
  static Options smallPicture() {
    Options options = shortcuts::plainStart();
    options.width = 440, options.height = 180;
    return options;
  }
};

struct NewPlayerChecker : ScreenChecker {
  NewPlayerChecker() : ScreenChecker([] {}, smallPicture()) {}
};
TEST_F(NewPlayerChecker, EveryScreenShowsRefreshesDrawsAndHides) {
  tryEveryScreen();
}

struct RichPlayerChecker : ScreenChecker {
  RichPlayerChecker() : ScreenChecker(shortcuts::becomeVeteran, smallPicture()) {}
};
TEST_F(RichPlayerChecker, EveryScreenShowsRefreshesDrawsAndHides) {
  tryEveryScreen();
}

// A long phone makes everything smallest, so the picture has its shape.
struct PhoneChecker : ScreenChecker {
  PhoneChecker() : ScreenChecker(shortcuts::becomeVeteran, longPhone()) {}

  void expectReadable(const engine::Object& screen, std::string_view name) {
    run(3);  // until it stands still
    expectLegible(screen, name);
  }

  static void expectLegible(const engine::Object& screen, std::string_view name) {
    constexpr float Phone = 152.4f, Least = 2;  // millimetres
    engine::Display::shot();
    for (const engine::Label* label : screen.allBelow<engine::Label>()) {
      const float height = label->drawnFontSize() / engine::Display::size().length() * Phone;
      EXPECT_TRUE(height == 0 || height >= Least)
          << name << ": " << label->plainText() << " is " << height << " mm high";
      if (const auto button = label->object().getAbove<engine::Button>()) expectClearOfTheRim(*label, *button, name);
    }
  }

  // A short text may stand in a corner, as the amounts of cells do. Without a picture a button has no rim.
  static void expectClearOfTheRim(const engine::Label& text, const engine::Button& button, std::string_view name) {
    constexpr float Rim = 17;  // units, on each side of a button
    const engine::Frame &own = *engine::Frame::of(text.object()), &around = *engine::Frame::of(button.object());
    const engine::Rect words = text.textRect(), room = around.rect();
    const float left = around.fromScreen(own.toScreen(words.min)).x - room.min.x;
    const float right = room.max.x - around.fromScreen(own.toScreen(words.max)).x;
    const auto image = button.object().get<engine::Image>();
    const bool isInCorner = 2 * words.size().x < room.size().x || button.object().get<ResUi>();
    if (isInCorner || right < 0 || !image || !image->picture()) return;
    EXPECT_GE(std::min(left, right), Rim) << name << ": " << text.plainText() << " touches the rim of its button";
  }

  static Options longPhone() {
    Options options = shortcuts::plainStart();
    options.width = 400, options.height = 180;
    return options;
  }
};
TEST_F(PhoneChecker, EveryTextIsTwoMillimetresHighAndFitsItsButton) {
  const auto manager = UIManager::Instance();
  const auto packs = engine::World::find<IAPManager>();
  LevelManager::Instance()->Level = 1;  // for the screens that tell of the last battle
  for (const char* language : {"vi", "default"}) {
    MutilLanguage::Instance().setLang(language);
    for (const UIName name : allScreens()) {
      expectReadable(manager->ShowUI(name)->object(), engine::nameOf(name));
      manager->HideAll();
    }
    for (const PackType pack : engine::allOf<PackType>()) {
      packs->ActivePack(pack);
      packs->ShowPopupPromo(pack, "test", false);
      expectReadable(*packs->holdPopupPack, engine::nameOf(pack));
      while (tryPress("PackPopups//Close")) {
      }
    }
  }
}

TEST_F(PhoneChecker, TheWordsOfTheTournamentAreTwoMillimetresHigh) {
  LevelCommander::Start(BotFormation::Opponent(), 0);
  run(9);  // until both towers have been introduced
  const auto lane = LevelManager::Instance()->currentLevel.as<LevelCommander>();
  for (const auto& tower : {lane->allyTower, lane->enemyTower}) {
    const engine::Vec2 place = tower->object().position();
    tower->barCharacter->ActiveCritMessage(9, true, place);
    tower->barCharacter->ActiveMissMessage(place);
    TextDamageManager::Instance()->SpawnText(place, "POISON", TextType::EFFECT);
  }
  run(0.3f);
  expectLegible(TextDamageManager::Instance()->object(), "the tournament");
}

// Many screens wait for their caller to say what they are about. Without that a press may fail, but the game goes on.
TEST_F(RichPlayerChecker, NoPressOnAScreenThatWasToldNothingEndsTheGame) {
  expectError("");
  const auto manager = UIManager::Instance();
  for (const UIName name : allScreens()) {
    const auto buttons = manager->GetUI(name)->object().allBelow<engine::Button>(engine::Inactive::Include);
    for (const engine::Ref<engine::Button> button :
         std::vector<engine::Ref<engine::Button>>(buttons.begin(), buttons.end())) {
      engine::guarded(nullptr, engine::nameOf(name), [&] { manager->ShowUI(name); });
      if (button && button->object().activeInTree()) button->clicked();
      frame();
      manager->HideAll();
    }
  }
}

}
