#include <gmock/gmock.h>

#include "driver/Driver.h"
#include "engine/drawing/Display.h"
#include "engine/Template.h"
#include "support/WatchLog.h"

namespace engine {
namespace {

TEST(PartsTest, EveryPartIsWholeAndCanBeDrawn) {
  const Driver driver;
  const Ref<Object> canvas = instantiate(Template::load("UI/Parts/Canvas"));
  const std::vector<std::string> parts = Content::list("UI/Parts");
  EXPECT_GT(parts.size(), 20u);
  for (const std::string& part : parts) {
    if (part != "UI/Parts/Canvas") instantiate(Template::load(part), canvas->child("Layer0").get());
  }
  Display::shot();
  EXPECT_THAT(writtenLines(), testing::Not(testing::Contains(testing::HasSubstr("there is no"))));
}

}
}
