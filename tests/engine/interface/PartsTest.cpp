/*
 * Loads interface parts from the real content under a full driver, draws them, and judges by the
 * picture or by the lines written to the log.
 */
#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

#include "driver/Driver.h"
#include "engine/drawing/Display.h"
#include "engine/Json.h"
#include "engine/Template.h"
#include "support/WatchLog.h"

namespace engine {
namespace {

TEST(PartsTest, EveryPartIsWholeAndCanBeDrawn) {
  // Declared first so that it is destroyed last, after the objects.
  const Driver driver;
  const Ref<Object> canvas = instantiate(Template::load("UI/Parts/Canvas"));
  const std::vector<std::string> parts = Content::list("UI/Parts");
  // An empty list would let the loop below pass without testing anything.
  EXPECT_GT(parts.size(), 20u);
  for (const std::string& part : parts) {
    if (part != "UI/Parts/Canvas") instantiate(Template::load(part), canvas->child("Layer0").get());
  }
  // The log is read after drawing, so complaints made while loading and while drawing both count.
  Display::shot();
  EXPECT_THAT(writtenLines(), testing::Not(testing::Contains(testing::HasSubstr("there is no"))));
}

// This backdrop only claims to be opaque, so the picture tells whether the page beneath it was drawn.
TEST(PartsTest, WhatABackdropCoversIsNotDrawn) {
  const Driver driver;
  const Ref<Object> layer = instantiate(Template::load("UI/Parts/Canvas"))->child("Layer0");
  const auto addPage = [&](const char* json) {
    return instantiate(Template::fromJson(parseJson(json, "page"), "page"), layer.get());
  };
  const auto showsRed = [] { return Display::shot().at(640, 360)[0] == 255; };
  addPage(R"({ "components": { "Frame": { "anchor": "fill" }, "Image": { "color": "#ff0000" } } })");
  const auto cover = addPage(
      R"({ "components": { "Frame": { "anchor": "fill" }, "Image": { "color": "#00000000" }, "Backdrop": {} } })");
  EXPECT_FALSE(showsRed());
  // At half size the backdrop no longer covers the whole page, so the page has to be drawn again;
  // hiding it must do the same.
  cover->setLocalScale({0.5f, 0.5f});
  EXPECT_TRUE(showsRed());
  cover->setLocalScale({1, 1});
  cover->hide();
  EXPECT_TRUE(showsRed());
}

}
}
