/*
 * Draws sheet after sheet until more than twice the texture budget has passed through, and checks
 * that the bytes held on the device stay within it. The sheet drawn first must then look the same
 * as before.
 */
#include "engine/drawing/Texture.h"

#include "engine/Content.h"
#include "engine/drawing/Display.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/Picture.h"
#include "support/EngineTest.h"

namespace engine {
namespace {

using TextureTest = EngineTest;

TEST_F(TextureTest, IdleSheetsMakeRoomAndComeBackAsTheyWere) {
  const auto shotOf = [](const std::shared_ptr<Texture>& texture) {
    const auto draw = [&](Painter& painter) { painter.picture(*Picture::of(texture), {}, {{0, 0}, {16, 16}}, {}); };
    // A frame passes before each shot, so the sheets drawn before belong to an earlier frame and
    // can count as idle.
    frames(1);
    return Display::shot(16, 16, draw).bytes;
  };
  const auto first = Texture::load("sheets/maps-waterloo.sheet");
  const auto before = shotOf(first);
  std::size_t drawn = 0;
  for (const std::string& sheet : Content::list("sheets")) {
    if (drawn > 2 * Texture::Budget) break;
    const auto texture = Texture::load(sheet + ".sheet");
    shotOf(texture);
    drawn += static_cast<std::size_t>(texture->width() * texture->height()) * 4;
    ASSERT_LE(Texture::bytesOfFilesOnDevice(), Texture::Budget) << sheet;
  }
  // Guards the test itself: with too few sheets nothing would have had to make room.
  EXPECT_GT(drawn, Texture::Budget);
  EXPECT_EQ(shotOf(first), before);
}

}
}
