#pragma once

#include <optional>

#include "engine/animation/SkeletonData.h"
#include "engine/Calls.h"
#include "engine/drawing/Graphic.h"
#include "engine/Signal.h"

namespace engine {

class BoneRider;

// One playing of an animation. Whoever started it may keep it, also when something else plays there by now.
class SkeletonEntry {
 public:
  const std::string& name() const;  // of the animation; empty when there is none
  int track() const { return track_; }
  float length() const { return length_; }  // seconds of the animation, whatever the speed
  float current() const;                    // how far into it
  void setCurrent(float seconds) { time_ = seconds; }
  float remaining() const { return std::max(0.f, length_ - current()); }
  // It has been at its end at least once.
  bool completed() const { return completed_; }
  // What plays on its track when it has ended.
  const std::shared_ptr<SkeletonEntry>& next() const { return next_; }

  bool loop = false;
  float speed = 1;
  float mix = 0;  // seconds from what was seen before to this; may be set after the start

  Signal<> onComplete;  // whenever it reaches its end

 private:
  friend class Skeleton;
  std::shared_ptr<SkeletonData> data_;  // keeps the animation
  const SkeletonData::Animation* animation_ = nullptr;
  int track_ = 0;
  float length_ = 0;
  float time_ = 0;
  float played_ = 0;  // since the start, for mixing
  bool begun_ = false;
  bool completed_ = false;
  std::shared_ptr<SkeletonEntry> next_;
};

using SkeletonEntryRef = std::shared_ptr<SkeletonEntry>;

// How an object leads a bone: the bone goes to it, points to it, or reaches for it with its tip and the bone before it
// bends as it must.
ENUM(Steering, Follow, TurnToward, Reach)
struct BoneSteer {
  DESCRIBED(BoneSteer)
  std::string bone;
  Steering way = Steering::TurnToward;
  Ref<Object> object;
};

// What an event of an animation calls. Its name may stand in any letter case.
struct SkeletonCalls {
  DESCRIBED(SkeletonCalls)
  std::string event;
  Calls calls;
};

// Shows a figure, in the world or in the interface, and plays its animations on numbered tracks. A higher track has its
// way with the bones that it moves; the others go on as below it. On a frame it is drawn in the interface's units, as
// pictures are.
//
//   "Skeleton": { "data": "Rig/Kettlebug", "steers": [{ "bone": "barrel", "object": "AimPoint" }] }
class Skeleton final : public Graphic {
  DESCRIBED(Skeleton)
  ~Skeleton() override;

  std::string plays = "Idle";  // over and over from the start, if the figure can
  float speed = 1;             // of all its tracks
  bool realTime = false;
  std::vector<BoneSteer> steers;
  std::vector<SkeletonCalls> when;

  Signal<SkeletonEntry&, const std::string&> onEvent;

  const std::shared_ptr<SkeletonData>& data() const { return data_; }
  // Shows another figure, from the start.
  void setData(std::shared_ptr<SkeletonData> data);
  // As if it had just been made: nothing of its tracks, its slots and its listeners is left.
  void reset();

  // Nothing when there is no such animation.
  SkeletonEntryRef play(int track, std::string_view animation, bool loop);
  // After what plays there; a loop ends at its next end.
  SkeletonEntryRef queue(int track, std::string_view animation, bool loop);
  // Lets go of the bones within `mix` seconds.
  SkeletonEntryRef playNothing(int track, float mix);
  void clear(int track);
  void clearAll();
  SkeletonEntryRef playing(int track) const;
  int tracks() const { return static_cast<int>(tracks_.size()); }
  // For templates, on track 0.
  void playOnce(std::string animation) { play(0, animation, false); }

  bool has(std::string_view animation) const { return data_ && data_->animation(animation); }
  bool hasSkin(std::string_view skin) const { return data_ && data_->skin(skin); }
  float length(std::string_view animation) const;  // 0 when there is none
  // Skins lie over the figure's own pictures, the last one uppermost.
  void setSkins(const std::vector<std::string>& skins);
  void setSkin(std::string skin) { setSkins({std::move(skin)}); }

  // A slot is the place of a bone's picture. "wheel*" means all that begin so.
  void emptySlot(std::string slot);
  void resetSlots();

  // Lights up, and is itself again a moment later. The opacity says how brightly.
  void flash(Color light) { light_ = light; }

  // Where a bone lies in the units of the object, its x axis along the bone.
  std::optional<Matrix> bone(std::string_view name) const;
  // What the pictures cover, in the units of the object.
  Rect extent();

  // Takes its pose at once, instead of in the next frame.
  void pose();

  void draw(Painter& painter) override;
  // Lights up all that is so near to the figure. Drawn before it, this is an edge of light.
  void drawEdge(Painter& painter, float width, Color light);
  std::optional<Rect> bounds() const override;
  void onFilled() override;
  void onCreated() override;
  void onEnabled() override;
  void onDisabled() override;

 private:
  friend class Engine;
  friend class BoneRider;

  struct BonePose {
    Vec2 move;
    float turn = 0;
    Vec2 size{1, 1};
    Color color;
    const SkeletonData::Key* picture = nullptr;  // that an animation shows instead
  };
  struct Track {
    SkeletonEntryRef entry;
    std::vector<BonePose> before;  // what was played when the entry came
    std::vector<int> mixed;        // the bones that this entry and the one before it move
  };
  struct Slot {
    std::shared_ptr<Picture> picture;
    bool emptied = false;
  };

  static void advanceAll();
  void advance(float seconds);
  void advance(SkeletonEntry& entry, float seconds);
  void tell(SkeletonEntryRef entry, const std::string& event);
  SkeletonEntryRef makeEntry(int track, std::string_view animation, bool loop) const;
  void begin(const SkeletonEntryRef& entry);
  void apply(const Track& track);
  static void apply(const SkeletonEntry& entry, std::vector<BonePose>& poses);
  void placeBones();
  void steer(std::size_t bone);
  void reach(std::size_t upper, std::size_t lower, Vec2 goal);
  Matrix local(std::size_t bone) const;
  Rect covered() const;
  void prepare();
  void drawPictures(Painter& painter);
  template <class Draw>
  void forEachPicture(const Draw& draw);

  std::shared_ptr<SkeletonData> data_;
  float unit_ = 1;  // of the figure, in those of the object
  Color light_{0, 0, 0, 0};
  std::vector<Track> tracks_;
  std::vector<Slot> slots_;       // by bone
  std::vector<BonePose> poses_;   // by bone
  std::vector<BonePose> played_;  // the same without what the steers add
  std::vector<BonePose> target_;  // while mixing
  std::vector<Matrix> places_;    // by bone, in the units of the object
  std::vector<std::pair<SkeletonEntryRef, const std::string*>> events_;
  std::vector<Ref<BoneRider>> riders_;
};

}
