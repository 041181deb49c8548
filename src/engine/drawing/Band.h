#pragma once

#include <span>
#include <vector>

#include "engine/drawing/Material.h"
#include "engine/drawing/Painter.h"

namespace engine {

// A cut through a band: its two edges, and how many pictures lie between the start and here.
struct BandCut {
  Vec2 bottom;
  Vec2 top;
  float along = 0;
  Color color;
};

// Draws a band of any course with a picture repeated along it; without one it is plain. Its y scale turns the picture
// over when it is negative.
void drawBand(Painter& painter, const Picture* picture, const Material* material, std::span<const BandCut> cuts,
              const Matrix& place = {});

// The cuts of a line through points. Corners are mitred, up to a limit. `width` and `color` are asked with the share of
// the length, 0 to 1. The pictures are `pictureLength` long, or with 0 one is stretched over the whole.
void cutLine(std::span<const Vec2> points, bool closed, float pictureLength, const std::function<float(float)>& width,
             const std::function<Color(float)>& color, std::vector<BandCut>& cuts);

}
