#include "sdk/promotion/PromoGameOb.h"

#include "engine/Text.h"

void PromoGameOb::setImg(const std::string& dli) {
  icons = dli;
  listImgs = engine::fieldsOf(icons, ',');
}

std::string PromoGameOb::getImg(std::size_t idx) const {
  return idx < listImgs.size() ? listImgs[idx] : "";
}
