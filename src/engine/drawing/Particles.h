#pragma once

#include <vector>

#include "engine/animation/Curve.h"
#include "engine/animation/Gradient.h"
#include "engine/drawing/Amount.h"
#include "engine/drawing/Graphic.h"

namespace engine {

// Many at once, at a time of an effect.
struct Burst {
  DESCRIBED(Burst)
  float time = 0;  // seconds after the effect's start
  Amount count{10};
  int times = 1;
  float interval = 0.1f;  // seconds between them
};

// Small pictures that are thrown out, live for a while and vanish: smoke, sparks, dirt. An effect is often several of
// these, one below the other: playing and stopping reaches all of them.
class Particles : public Graphic {
  DESCRIBED(Particles)

  // When particles are emitted.
  float duration = 1;  // seconds
  bool loops = false;
  bool playsAtOnce = true;
  float delay = 0;  // seconds before the start
  bool emits = true;
  Amount overTime;      // a second
  Amount overDistance;  // a world unit that the object moves
  std::vector<Burst> bursts;
  int most = 500;               // alive at once
  bool destroysItself = false;  // with its object, when the last of it is gone

  // How a particle starts. Its colour is the graphic's.
  std::vector<std::shared_ptr<Picture>> pictures;  // one of them each
  Amount life{1};                                  // seconds
  Amount size{1};                                  // times the picture's own
  Amount speed;                                    // units a second
  Amount angle;                                    // degrees by which its picture is turned
  Amount spin;                                     // degrees a second
  Gradient startColors;                            // any of them, times the colour
  float direction = 90;                            // degrees; 0 is the object's right
  float spread = 360;                              // degrees, half of it to each side
  Vec2 area;                                       // units; they start anywhere in this ellipse
  bool fromEdge = false;                           // of that area, flying outward

  // How a particle moves and changes.
  bool inWorld = true;  // they stay where they are when the object goes on
  Vec2 pull;            // units a second, each second, in the world's directions: gravity, wind
  float drag = 0;       // share of the speed lost a second
  Curve sizes = Curve::constant(1);
  Curve speeds = Curve::constant(1);
  Gradient colors;
  bool alongFlight = false;  // turned the way they fly
  float stretch = 0;         // longer by this many seconds of flight
  bool realTime = false;     // goes on while the game's time stands still

  void play();
  void stop();   // emits no new particles
  void clear();  // also removes those that are alive
  void restart();
  bool isPlaying() const;  // while it emits or something of it is to be seen
  int count() const { return static_cast<int>(particles_.size()); }

  void onEnabled() override;
  void onDisabled() override;
  void onAfterFrame() override;
  void draw(Painter& painter) override;
  std::optional<Rect> bounds() const override;

 private:
  struct Particle {
    Vec2 place;
    Vec2 velocity;
    float age;
    float life;
    float size;
    float angle;
    float spin;
    Color color;
    const Picture* picture;
  };

  void start();
  void advance(float seconds);
  void emit(float from, float to, Vec2 way);
  void add(int count, Vec2 way);
  void add(Vec2 back);
  void move(float seconds);
  static bool anyAlive(const Object& object);
  bool isAlive() const { return emitting_ || !particles_.empty(); }

  std::vector<Particle> particles_;
  bool emitting_ = false;
  bool played_ = false;
  float time_ = 0;       // since the start; below 0 during the delay
  float dueByTime_ = 0;  // parts of a particle
  float dueByDistance_ = 0;
  Vec2 lastPlace_;
};

}
