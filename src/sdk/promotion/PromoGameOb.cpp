#include "sdk/promotion/PromoGameOb.h"

#include <ranges>

void PromoGameOb::setImg(const std::string& dli) {
  icons = dli;
  listImgs.clear();
  for (const auto part : std::views::split(icons, ',')) listImgs.emplace_back(part.begin(), part.end());
}

std::string PromoGameOb::getImg(std::size_t idx) const {
  return idx < listImgs.size() ? listImgs[idx] : "";
}
