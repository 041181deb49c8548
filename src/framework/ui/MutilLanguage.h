#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/Describe.h"
#include "engine/Text.h"

namespace engine {
class Font;
class Label;
}
class TextMutil;

ENUM(StateCapText, None = 0, FirstCap, FirstCapOnly, AllCap, AllLow)
// Whether a text has markers to fill; the three kinds of values are treated alike.
ENUM(FormatText, None = 0, F_String, F_Int, F_Float)

// Every text that a player reads, by its key, in the player's language. They stand in Langs/<language>.json and in the
// files of the folder Langs/<language>; a key that is missing there shows the default text, of Langs/default.
class MutilLanguage {
 public:
  static MutilLanguage& Instance();
  MutilLanguage();

  // A key without a text gives `defaulttxt`, unfilled. Without one, it is an error line.
  static std::string getStringWithKey(std::string_view key, StateCapText stateCap = StateCapText::None,
                                      FormatText stateFormat = FormatText::None, engine::FormatValue argument = "",
                                      std::string_view defaulttxt = "");
  static std::string getStringWithKey2(std::string_view key, StateCapText stateCap, FormatText stateFormat,
                                       std::span<const engine::FormatValue> arguments,
                                       std::string_view defaulttxt = "");
  static std::string getStringWithKeyNormal(std::string_view key, std::string_view defaulttxt = "");
  static bool HasKey(std::string_view key);

  // The label's TextMutil writes its text. Where there is none, or it fails, the label gets `defaulttxt`, if any.
  static constexpr char NoDefault[] = "0d0o";
  static void setText(engine::Label& textui, std::string_view defaulttxt = NoDefault);
  static void setTextWithKey(engine::Label& textui, std::string key, std::string_view defaulttxt = NoDefault);

  // From now on, and for all labels that are shown.
  void setLang(std::string_view lang);
  // A player who reads English without having chosen it gets the language that the device has by now.
  void reInitRes();

  std::string languageCode4mutil;  // the language asked for, with texts or not
  bool isChangeFont = false;       // its letters need the replacement font
  std::shared_ptr<engine::Font> fontReplace;
  float fontSize = 1;  // a factor for the size of that font
  std::vector<engine::Ref<TextMutil>> listTxt;

 private:
  void initRes();
  void RewriteLabels() const;
  bool addTexts(const std::string& language);

  std::unordered_map<std::string, std::string> dicStringCurr;
};
