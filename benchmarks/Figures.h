#pragma once

#include <functional>
#include <string_view>

// A figure that matters, best as a ratio to the bare library or loop in the same run. It is made at file scope:
//
//   const Figure sorting("sorting", [] { return ratio([] { ours(); }, [] { bare(); }); });
//
// ./bench prints one line for each: its name and its value.
class Figure {
 public:
  Figure(std::string_view name, double (*measure)());
};

double seconds(const std::function<void()>& work);

// How long one takes as a multiple of the other: the median of pairs that run in turn, so that a busy machine slows
// both.
double ratio(const std::function<void()>& ours, const std::function<void()>& bare, int pairs = 201);

// What the process does whose whole life "start-up" measures.
void drawFirstPicture();
