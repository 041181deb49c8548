#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <vector>

#include "engine/Describe.h"
#include "engine/drawing/Picture.h"
#include "engine/Vector.h"

namespace engine {

struct GraphicsDevice;

// A corner of a triangle. `texture` is 0 to 1, from the upper left.
struct Vertex {
  Vec2 position;
  Vec2 texture;
  Color color;
};

// The way in which a picture that fills up grows; a dial starts at the top.
ENUM(Filling, Right, Left, Up, Down, Clockwise, CounterClockwise)

// How new colours meet what is there: cover it, or shine on it.
enum class Blend : std::uint8_t { Cover, Shine };

// Collects triangles and hands them to the device in as few batches as the textures allow. What comes later lies above
// what came before; where nothing overlaps, it may join an earlier batch.
class Painter {
 public:
  explicit Painter(std::shared_ptr<GraphicsDevice> device) : device_(std::move(device)) {}
  // A new picture of this size, in pixels.
  void begin(Vec2 size);

  // From the units of what follows to pixels, whose origin is the lower left corner.
  void setView(const Matrix& toPixels);
  const Matrix& view() const { return view_; }
  Vec2 size() const { return size_; }
  // What can be seen, in the units of the view.
  Rect visible() const;

  // Without a texture it is the colours alone. No texture coordinate may lie outside 0 to 1, or the batch is refused.
  void triangles(Texture* texture, std::span<const Vertex> vertices, std::span<const int> indices,
                 const Matrix& place = {});
  // A picture that fills a rectangle (Picture::area gives the one about its pivot).
  void picture(const Picture& picture, const Matrix& place, Rect area, Color color);
  void picture(const Picture& picture, const Matrix& place, Vec2 size, Color color) {
    this->picture(picture, place, picture.area(size), color);
  }
  // A 9-slice: the corners keep their size, which `borderScale` turns into the units of the place.
  void sliced(const Picture& picture, const Matrix& place, Rect area, Color color, float borderScale = 1);
  // A picture laid side by side, `tile` apart; `offset` moves it, in tiles. It begins at the lower left of the area.
  void tiled(const Picture& picture, const Matrix& place, Rect area, Vec2 tile, Vec2 offset, Color color);
  void rectangle(const Matrix& place, Rect area, Color color);

  // All that is drawn next shows only inside, and inside those pushed before. Upright, in the units of the view.
  void pushClip(Rect area);
  void popClip();
  // Shows only a part of the pictures that `draw` draws, as a bar that fills or a dial that runs.
  void filled(const Matrix& place, Rect area, Filling filling, float amount, const std::function<void()>& draw);
  // Multiplies the colour of what follows, for groups that fade as one.
  void pushTint(Color tint);
  void popTint();
  void setBlend(Blend blend) { wantedBlend_ = blend; }

  // Hands over what was collected; the frame's end does it too.
  void flush();

 private:
  // A corner of a triangle in the form that the graphics device takes.
  struct Corner {
    float x, y;
    std::uint32_t color;
    float u, v;
  };

  // Everything on one side of a line, in the device's pixels.
  struct Side {
    Vec2 point;
    Vec2 inward;
  };

  // Which parts of the picture are touched, as 64 rows of 64 fields.
  using Fields = std::array<std::uint64_t, 64>;

  struct Batch {
    Texture* texture = nullptr;
    Blend blend = Blend::Cover;
    std::vector<Corner> corners;
    std::vector<int> indices;
    Fields touched{};
    std::size_t seen = 0;  // how many of the indices `touched` knows of

    bool suits(const Batch& other) const { return texture == other.texture && blend == other.blend; }
  };

  void use(Texture* texture);
  void touch(Batch& batch) const;
  void joinEarlier();
  void handOver(const Batch& batch);
  std::uint32_t packed(Color color) const;
  void quad(const Matrix& place, Rect area, Rect inTexture, std::uint32_t color);
  void cutQuad(std::size_t firstCorner);
  void applyClip();

  std::shared_ptr<GraphicsDevice> device_;
  Vec2 size_;
  Matrix view_;
  Matrix toDevice_;  // y downward
  Blend wantedBlend_ = Blend::Cover;
  std::vector<Batch> batches_;  // batches beyond `open_` are unused and only keep their memory
  std::size_t open_ = 0;
  std::vector<Rect> clips_;  // in pixels
  std::vector<Color> tints_;
  std::vector<Side> sides_;  // what a filled picture is cut to
};

}
