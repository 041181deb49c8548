/*
 * Remembers where an object has been and draws the path as one band. places_ and times_ run in
 * parallel, newest first, so every change must touch both. After each frame, places older than
 * life drop off the back, then the head is moved or added at the front.
 */
#include "engine/drawing/Trail.h"

#include "engine/Object.h"
#include "engine/Time.h"

namespace engine {

DESCRIBE(Trail, Graphic, life, width, widths, colors, minDistance, picture, stretched, clear)

void Trail::clear() {
  places_.clear();
  times_.clear();
}

void Trail::onEnabled() {
  Graphic::onEnabled();
  clear();
}

void Trail::onAfterFrame() {
  const Vec2 head = object().position();
  while (!times_.empty() && Time::now() - times_.back() > life) {
    times_.pop_back();
    places_.pop_back();
  }
  // The head slides along until it is minDistance from the place behind it, and only then stays as
  // a place. Measuring from places_[0], which follows the object, would keep slow movement from
  // ever adding one.
  if (places_.size() >= 2 && head.distance(places_[1]) < minDistance) {
    places_[0] = head;
    times_[0] = Time::now();
    return;
  }
  places_.insert(places_.begin(), head);
  times_.insert(times_.begin(), Time::now());
}

std::optional<Rect> Trail::bounds() const {
  Rect bounds{object().position(), object().position()};
  for (const Vec2 place : places_) bounds = bounds.with({place, place});
  return Rect{bounds.min - Vec2{width, width}, bounds.max + Vec2{width, width}};
}

void Trail::draw(Painter& painter) {
  // The length of one repeat keeps the picture's proportions: one twice as wide as high on a trail
  // 0.5 wide repeats every 1 unit.
  const float pictureLength = picture && !stretched ? picture->size.x / picture->size.y * width : 0;
  cutLine(
      places_, false, pictureLength, [this](float t) { return width * widths(t); },
      [this](float t) { return color() * colors(t); }, cuts_);
  drawBand(painter, picture.get(), material.get(), cuts_);
}

}
