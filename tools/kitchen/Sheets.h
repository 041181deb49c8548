// Packs the pictures of one folder into as few sheets as it takes.
#pragma once
#include <string>
#include <vector>

#include "Drawing.h"

struct Sheet {
  struct Place {
    const Picture* picture;
    int x, y;
  };
  Image image;
  std::vector<Place> places;
};

std::vector<Sheet> pack(const std::vector<Picture>& pictures);
