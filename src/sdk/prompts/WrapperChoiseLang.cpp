/*
 * Lets the player choose a language, starting from the current one. A press on a language applies
 * it at once and moves the mark; closing only goes on to the question of age or reports the end.
 */
#include "sdk/prompts/WrapperChoiseLang.h"

#include "engine/interface/Button.h"
#include "framework/ui/MutilLanguage.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SDKManager.h"

DESCRIBE(LanguageChoice, void, lang, btn, objChoose)
DESCRIBE(WrapperChoiseLang, engine::Component, languages, btClose)

void WrapperChoiseLang::onStarted() {
  btClose->clicked.add(this, &WrapperChoiseLang::onClose);
  for (const LanguageChoice& choice : languages) {
    choice.btn->clicked.add(this, [this, lang = choice.lang] { Choose(lang); });
  }
  const std::string& current = MutilLanguage::Instance().languageCode4mutil;
  const bool isOffered = std::ranges::count(languages, current, &LanguageChoice::lang) > 0;
  // A current language that isn't in the list gives way to the first entry, so the list needs at
  // least one.
  Choose(isOffered ? current : languages.front().lang);
}

void WrapperChoiseLang::Choose(const std::string& lang) {
  MutilLanguage::Instance().setLang(lang);
  for (const LanguageChoice& choice : languages) choice.objChoose->setActive(choice.lang == lang);
}

void WrapperChoiseLang::onClose() {
  constexpr int AsksAge = 2;
  // A second press does nothing, so the next step is taken once.
  if (std::exchange(isCallAction, true)) return;
  object().destroy();
  const auto sdk = SDKManager::Instance();
  // The setting is read as bits: 2 and 3 ask for the age, 0 and 1 don't.
  if (PrefsBase::getInt("cf_show_langage", 0) & AsksAge) {
    sdk->ShowChooseAge();
  } else {
    sdk->onCloseLangAge(true);
  }
}
