/*
 * Splits the icon addresses of a game and derives the file name of the first icon from its
 * address.
 */
#include "sdk/promotion/PromoGameOb.h"

#include "engine/Text.h"
#include "sdk/promotion/ImageLoader.h"

void PromoGameOb::setImg(const std::string& dli) {
  // The joined text and the list are set together, because getImg reads only the list.
  icons = dli;
  listImgs = engine::fieldsOf(icons, ',');
}

std::string PromoGameOb::getImg(std::size_t idx) const {
  return idx < listImgs.size() ? listImgs[idx] : "";
}

std::string PromoGameOb::IconName() const {
  return ImageLoader::url2nameData(getImg(0), ImageLoader::TypeImage);
}
