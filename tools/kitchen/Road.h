// A line through a drawing, and what stands along it again and again, such as the planks of a jetty.
#pragma once
#include <vector>

class Road {
 public:
  struct Place {
    double x, y;
  };
  struct Step {
    double x, y, degrees, size;
  };

  // Runs smoothly through the points and is level at both ends. What lies nearer to the horizon is smaller.
  Road(const std::vector<Place>& points, double horizon);
  // So far apart, where things have their full size. Both ends have the same part of a step, so roads can follow each
  // other.
  std::vector<Step> steps(double length) const;

 private:
  struct Sample {
    double x, y, way;  // the way is longer where things are smaller
  };
  Place at(double way) const;

  std::vector<Sample> _samples;
  double _horizon;
};
