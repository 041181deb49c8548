/*
 * Loads texts by key from JSON into one table and answers lookups from it, with values filled in
 * and the case changed. initRes takes the language from the preferences or the device and loads
 * its texts before the default ones; as addTexts never overwrites, the default only fills gaps.
 * The lookups by key all end in getStringWithKey2. setLang and reInitRes change the table and then
 * let the labels in listTxt write themselves again.
 */
#include "framework/ui/MutilLanguage.h"

#include <nlohmann/json.hpp>

#include "engine/Content.h"
#include "engine/interface/Label.h"
#include "engine/Log.h"
#include "engine/Object.h"
#include "engine/PerRun.h"
#include "engine/Preferences.h"
#include "framework/ui/TextMutil.h"
#include "platform/Device.h"

using engine::FormatValue;
using engine::Preferences;

namespace {

engine::PerRun<MutilLanguage> instance;

// Both the folder of the fallback texts and the stored value that means no choice was made.
const std::string langDefault = "default";
constexpr std::array<std::string_view, 6> listCountryChangeFont{"vi", "th", "ja", "ko", "ru", "hi"};
constexpr std::size_t ShortestFile = 10;  // anything shorter has no text in it

std::string languageOfDevice() {
  const std::string& language = engine::Device::current().facts.language;
  return language.empty() ? langDefault : engine::lowerCase(language);
}

std::string capitalised(std::string text, StateCapText stateCap) {
  switch (stateCap) {
    case StateCapText::AllCap:
      return engine::upperCase(text);
    case StateCapText::AllLow:
      return engine::lowerCase(text);
    case StateCapText::FirstCapOnly:
      text = engine::lowerCase(text);
      [[fallthrough]];
    case StateCapText::FirstCap: {
      // Cuts by character, not by byte, as a first letter such as "é" takes two bytes in UTF-8.
      // The min below keeps substr from throwing on a position past the end.
      const auto first = engine::toText(engine::characters(text).substr(0, 1));
      return engine::upperCase(first) + text.substr(std::min(first.size(), text.size()));
    }
    default:
      return text;
  }
}

}

MutilLanguage& MutilLanguage::Instance() {
  return *instance;
}

MutilLanguage::MutilLanguage() {
  initRes();
}

void MutilLanguage::initRes() {
  engine::Log::information("mysdk: mutil lang initRes 0");
  languageCode4mutil = Preferences::shared().readText("mem_set_lang", langDefault);
  const bool isChosen = !languageCode4mutil.empty() && languageCode4mutil != langDefault;
  if (!isChosen) languageCode4mutil = languageOfDevice();

  dicStringCurr.clear();
  const bool own = languageCode4mutil != langDefault && addTexts(languageCode4mutil);
  // Without texts of its own the language shows the default ones, and the font stays.
  isChangeFont = own && std::ranges::count(listCountryChangeFont, languageCode4mutil) > 0;
  addTexts(langDefault);
  engine::Log::information("mysdk: mutil lang initRes 1");
}

// Adds the texts of a language, but keeps those that are there already.
bool MutilLanguage::addTexts(const std::string& language) {
  const std::string folder = "Langs/" + language;
  std::vector<std::string> paths = engine::Content::list(folder);
  // The single file comes last, so where a key stands in both, the folder's files win.
  paths.push_back(folder);
  bool found = false;
  for (const std::string& path : paths) {
    const auto text = engine::Content::text(path + ".json", engine::Missing::IsFine);
    if (!text || text->size() < ShortestFile) continue;
    const auto json = engine::parseJson(*text, path);
    for (const auto& [key, value] : json.items()) dicStringCurr.emplace(key, engine::valueAt<std::string>(json, key));
    found = true;
  }
  return found;
}

std::string MutilLanguage::getStringWithKey(std::string_view key, StateCapText stateCap, FormatText stateFormat,
                                            FormatValue argument, std::string_view defaulttxt) {
  return getStringWithKey2(key, stateCap, stateFormat, {&argument, 1}, defaulttxt);
}

std::string MutilLanguage::getStringWithKey2(std::string_view key, StateCapText stateCap, FormatText stateFormat,
                                             std::span<const FormatValue> arguments, std::string_view defaulttxt) {
  const auto& texts = Instance().dicStringCurr;
  const auto found = texts.find(std::string(key));
  if (found == texts.end()) {
    // An empty key, or a caller with a default, makes a missing text no error.
    if (!key.empty() && defaulttxt.empty()) engine::Log::error("there is no text " + std::string(key));
    return capitalised(std::string(defaulttxt), stateCap);
  }
  if (stateFormat == FormatText::None) return capitalised(found->second, stateCap);
  // Looked up directly: Localized would come back to this method and, for a mark that exists,
  // never end.
  const auto mark = texts.find("before_decimals");
  const std::string_view point = mark == texts.end() ? "." : std::string_view(mark->second);
  // The case is changed after filling, so AllCap also affects the values put in.
  return capitalised(engine::format(found->second, arguments, point), stateCap);
}

std::string MutilLanguage::getStringWithKeyNormal(std::string_view key, std::string_view defaulttxt) {
  return getStringWithKey2(key, StateCapText::None, FormatText::None, {}, defaulttxt);
}

bool MutilLanguage::HasKey(std::string_view key) {
  return Instance().dicStringCurr.contains(std::string(key));
}

void MutilLanguage::setText(engine::Label& textui, std::string_view defaulttxt) {
  const auto own = textui.object().get<TextMutil>();
  // An empty default is not the same as NoDefault: it clears the label.
  if (!(own && own->setText()) && defaulttxt != NoDefault) textui.setText(std::string(defaulttxt));
}

void MutilLanguage::setTextWithKey(engine::Label& textui, std::string key, std::string_view defaulttxt) {
  // The key is set first, because setText below makes the TextMutil write by it.
  if (const auto own = textui.object().get<TextMutil>()) own->key = std::move(key);
  setText(textui, defaulttxt);
}

void MutilLanguage::setLang(std::string_view lang) {
  // Must precede initRes, which reads the language back from here. Storing "default" returns to
  // the language of the device.
  Preferences::shared().writeText("mem_set_lang", lang);
  initRes();
  RewriteLabels();
}

void MutilLanguage::reInitRes() {
  engine::Log::information("mysdk: mutil lang reInitRes 0");
  const bool isEnglish = languageCode4mutil == langDefault || languageCode4mutil == "en";
  // Any stored choice, even English, ends it here.
  if (!isEnglish || !Preferences::shared().readText("mem_set_lang", "").empty()) return;
  languageCode4mutil = languageOfDevice();
  engine::Log::information("mysdk: mutil lang reInitRes languageCode4mutil=" + languageCode4mutil);
  if (languageCode4mutil == langDefault) return;
  engine::Log::information("mysdk: mutil lang reInitRes 1");
  // The table is emptied first, or addTexts would keep the old texts. merge then brings back just
  // the keys that the new language lacks.
  auto english = std::exchange(dicStringCurr, {});
  const bool isFound = addTexts(languageCode4mutil);
  dicStringCurr.merge(english);
  engine::Log::information("mysdk: mutil lang reInitRes 2");
  // With nothing found, merge has restored the old table and no label needs rewriting.
  if (!isFound) return;
  engine::Log::information("mysdk: mutil lang reInitRes lang=" + languageCode4mutil);
  RewriteLabels();
}

void MutilLanguage::RewriteLabels() const {
  for (const auto& label : listTxt) {
    // Labels that are gone leave empty references in the list.
    if (label) label->setText();
  }
}
