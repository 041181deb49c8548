// A figure of pictures on bones, and how it moves. Shared by all who show it. Each is a text file:
//
//   {
//     "include": "Rig/Tank",             // starts as that file; what stands here is added to it or takes its place
//     "drawing": "tanks/kettlebug",      // every part of this drawing is a bone at its place, with its picture
//     "bones": {
//       "lid":    { "on": "body" },                    // goes where the body goes
//       "barrel": { "on": "body", "to": "muzzle" },    // lies between its own place and the muzzle's
//       "flag":   { "on": "lid", "at": [0.4, 2], "picture": "tanks/kit/flag", "before": "body" }
//     },
//     "skins": { "Gold": { "lid": "tanks/kettlebug/gold-lid" } },
//     "animations": {
//       "Idle": {
//         "body":   { "move": [[0.7, 0, 0.1], [1.4]], "size": [[0.7, 0.98, 1.03], [1.4]] },
//         "wheel*": { "turn": [[1.4, -360, "Linear"]] }
//       },
//       "Shoot": {
//         "barrel": { "move": [[0.05, -0.6, 0, "OutQuad"], [0.4, "OutBack"]] },
//         "events": [[0.05, "shoot"]]
//       }
//     }
//   }
//
// Places are world units from the middle of the drawing, y upward, as if nothing were turned; a bone that isn't `on`
// another one stands by itself. The order of drawing is that of the drawing, then of the bones; `before` puts a picture
// right behind another one. A drawing that repeats a part names the bones wheel, wheel2, wheel3.
//
// A key is a time in seconds and how far the bone is then from rest: `move` x and y, `turn` degrees, `size` one factor
// or two. A key with nothing but its time is rest, as is the beginning unless it has a key. The last word says how the
// bone gets there; InOutSine if there is none. `color` takes colours, `picture` other pictures; a picture called "" is
// none.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/Easing.h"
#include "engine/Color.h"
#include "engine/Json.h"
#include "engine/Vector.h"

namespace engine {

class Picture;

class SkeletonData {
 public:
  // Nothing when there is no such file.
  static std::shared_ptr<SkeletonData> load(std::string_view path);
  static std::shared_ptr<SkeletonData> fromJson(const Json& json, std::string_view name);

  // At rest, relative to its parent, which stands before it in the list.
  struct Bone {
    std::string name;
    int parent = -1;
    Vec2 position;
    float rotation = 0;
    float length = 0;
    // The place of its picture.
    std::shared_ptr<Picture> picture;
    float pictureRotation = 0;
  };

  struct Key {
    float at = 0;
    Vec2 value;
    Color color;
    std::shared_ptr<Picture> picture;
    Easing easing;
  };
  enum class Channel { Move, Turn, Size, Color, Picture };
  struct Line {
    int bone = 0;
    Channel channel = Channel::Move;
    std::vector<Key> keys;
    bool again = false;
  };
  struct Event {
    float at = 0;
    std::string name;
  };
  struct Animation {
    std::string name;
    float length = 0;  // seconds
    std::vector<Line> lines;
    std::vector<Event> events;  // in order of time
  };
  struct Skin {
    std::string name;
    std::vector<std::pair<int, std::shared_ptr<Picture>>> pictures;  // by bone
  };

  const std::vector<Bone>& bones() const { return bones_; }
  const std::vector<int>& drawingOrder() const { return order_; }  // bones with a place for a picture, from the back
  const std::vector<Animation>& animations() const { return animations_; }
  const std::vector<Skin>& skins() const { return skins_; }

  const Animation* animation(std::string_view name) const;
  const Skin* skin(std::string_view name) const;
  int bone(std::string_view name) const;  // -1 when there is none

 private:
  friend class SkeletonReader;
  std::vector<Bone> bones_;
  std::vector<int> order_;
  std::vector<Animation> animations_;
  std::vector<Skin> skins_;
};

}
