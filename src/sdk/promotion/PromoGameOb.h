#pragma once

#include <memory>
#include <string>
#include <vector>

namespace engine {
class Picture;
}

// Another game of ours that this one shows as a button.
struct PromoGameOb {
  std::string name;
  std::string pkg;         // in the store
  std::string appid;       // for the attribution service
  std::string icons;       // addresses, with commas between
  std::string imgH, imgV;  // addresses of a wide and a tall picture
  std::string link;        // its page, if that isn't the one of the store
  std::string des;
  std::vector<std::string> listImgs;                     // the addresses in `icons`
  std::vector<std::shared_ptr<engine::Picture>> ListTT;  // what has arrived of them

  void setImg(const std::string& dli);
  std::string getImg(std::size_t idx) const;  // empty past the end
  std::string IconName() const;               // of the first icon, in the folder of downloads
  const std::string& getImgs() const { return icons; }
};
