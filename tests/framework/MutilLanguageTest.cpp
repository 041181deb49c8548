/*
 * Checks how a text is found by its key, given its capitals and written into labels when the
 * language changes. A lookup tries the current language, then the default file, then the default
 * that the caller brings. The fixture writes three small language files of its own, and a test
 * names the device's language before its first lookup. Later changes go through setLang or
 * reInitRes, which also rewrite the labels that carry a TextMutil.
 */
#include "framework/ui/MutilLanguage.h"

#include "engine/Content.h"
#include "engine/Files.h"
#include "engine/interface/Font.h"
#include "engine/interface/Label.h"
#include "engine/World.h"
#include "framework/ui/TextMutil.h"
#include "platform/Device.h"
#include "support/EngineTest.h"
#include "support/WatchLog.h"

namespace {

class MutilLanguageTest : public engine::EngineTest {
 protected:
  MutilLanguageTest() {
    // Content is read from the folder that Files writes to, so the texts below are found. The
    // Vietnamese file lacks "shout", and the French one has none of the keys used here.
    engine::Content::setFolder(engine::Files::folder());
    engine::Files::write("Langs/default.json", R"({"level": "Level {0}", "shout": "hELLO wORLD", "one": "é"})");
    engine::Files::write("Langs/vi.json", R"({"level": "Màn {0}"})");
    engine::Files::write("Langs/fr.json", R"({"a":""})");
  }
  // The 5 takes the place of {0}, unless the format is None, which leaves the braces in the text.
  static std::string level(FormatText format) {
    return MutilLanguage::getStringWithKey("level", StateCapText::None, format, 5);
  }
};

TEST_F(MutilLanguageTest, MissingTextsComeFromTheDefaultFile) {
  engine::Device::current().facts.language = "vi";
  EXPECT_EQ(level(FormatText::F_Int), "Màn 5");
  EXPECT_EQ(level(FormatText::None), "Màn {0}");
  EXPECT_EQ(MutilLanguage::getStringWithKeyNormal("shout"), "hELLO wORLD");
  EXPECT_EQ(MutilLanguage::getStringWithKeyNormal("nowhere", "else"), "else");
  EXPECT_TRUE(MutilLanguage::Instance().isChangeFont);

  // There is a file for "fr" but without the key, and none at all for "de". Both get the default
  // text, yet the code that was asked for is kept.
  for (const char* without : {"fr", "de"}) {
    MutilLanguage::Instance().setLang(without);
    EXPECT_EQ(level(FormatText::F_String), "Level 5");
    EXPECT_EQ(MutilLanguage::Instance().languageCode4mutil, without);
    EXPECT_FALSE(MutilLanguage::Instance().isChangeFont);
  }
}

TEST_F(MutilLanguageTest, CapitalsAreSetAsAsked) {
  // The key "missing" is in no file; it logs this and gives an empty text, whatever capitals are
  // asked for.
  expectError("there is no text missing");
  // FirstCap leaves all but the first letter as it is, FirstCapOnly also lowers the rest. The é
  // takes two bytes in UTF-8, so changing single bytes would spoil it.
  const struct {
    StateCapText state;
    const char *shout, *one;
  } cases[] = {{StateCapText::FirstCap, "HELLO wORLD", "É"},
               {StateCapText::FirstCapOnly, "Hello world", "É"},
               {StateCapText::AllCap, "HELLO WORLD", "É"},
               {StateCapText::AllLow, "hello world", "é"}};
  for (const auto& [state, shout, one] : cases) {
    EXPECT_EQ(MutilLanguage::getStringWithKey("shout", state), shout);
    EXPECT_EQ(MutilLanguage::getStringWithKey("one", state), one);
    EXPECT_EQ(MutilLanguage::getStringWithKey("missing", state), "");
  }
}

TEST_F(MutilLanguageTest, LabelsFollowTheLanguage) {
  expectError("mysdk: ex=");
  engine::World::create("WithoutLabel").add<TextMutil>().key = "level";  // must not keep the others from following
  engine::Object& object = engine::World::create("Title");
  auto& label = object.add<engine::Label>();
  label.setFontSize(30);
  auto& text = object.add<TextMutil>();
  text.key = "level";
  text.stateFormat = FormatText::F_String;
  // Key, format and value are set before the first frame, in which the label is written.
  text.objectFormat = "9";
  frames(1);
  EXPECT_EQ(label.text(), "Level 9");
  MutilLanguage::Instance().setLang("vi");
  EXPECT_EQ(label.text(), "Màn 9");
  text.Resize(0.75f);
  // 30 * 0.75 is 22.5, which becomes 22.
  EXPECT_EQ(label.fontSize(), 22);
}

TEST_F(MutilLanguageTest, ALabelThatCannotWriteItselfGetsTheDefault) {
  engine::Object& object = engine::World::create("Title");
  auto& label = object.add<engine::Label>();
  // Without a TextMutil the label has nowhere to keep its key, so it gets the caller's default and
  // setText leaves that alone.
  MutilLanguage::setTextWithKey(label, "level", "plain");
  MutilLanguage::setText(label);
  EXPECT_EQ(label.text(), "plain");
  object.add<TextMutil>();
  MutilLanguage::setTextWithKey(label, "level", "plain");
  EXPECT_EQ(label.text(), "Level {0}");

  engine::Device::current().facts.language = "vi";
  // A changed device language reaches the labels with this call.
  MutilLanguage::Instance().reInitRes();
  EXPECT_EQ(label.text(), "Màn {0}");
}

using ReplacementFontTest = engine::EngineTest;

TEST_F(ReplacementFontTest, ItComesOnceAndLeavesAFixedSizeAlone) {
  MutilLanguage& language = MutilLanguage::Instance();
  language.fontReplace = engine::Font::load("NotoSans-Regular");
  language.fontSize = 0.9f;
  std::vector<engine::Label*> labels;
  for (const bool isFixed : {false, true}) {
    engine::Object& object = engine::World::create("Title");
    labels.push_back(&object.add<engine::Label>());
    labels.back()->setFontSize(35);
    object.add<TextMutil>().key = "rate";
    // Resize fixes the size, even with the factor 1, so the smaller replacement font must not
    // shrink this label.
    if (isFixed) object.get<TextMutil>()->Resize(1);
  }
  frames(1);
  EXPECT_NE(labels[0]->font(), language.fontReplace);
  // The second call must not shrink the label again: 35 * 0.9 is 31.5 and becomes 31, and another
  // round would bring it to about 28.
  for (int i = 0; i < 2; ++i) language.setLang("vi");
  EXPECT_EQ(labels[0]->font(), language.fontReplace);
  EXPECT_EQ(labels[0]->fontSize(), 31);
  EXPECT_EQ(labels[1]->fontSize(), 35);
}

}
