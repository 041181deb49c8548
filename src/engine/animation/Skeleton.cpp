/*
 * Plays animations on the bones of a skeleton, poses and places these bones and draws their
 * pictures. Each frame moves the entries of the tracks on, tells the events and ends they passed,
 * starts queued entries, and then builds the pose: rest, tracks in order, steering, places. Slots,
 * poses and places are lists with one item per bone, addressed by bone index, so setData() sizes
 * them together and prepare() makes sure of it before early use.
 */
#include "engine/animation/Skeleton.h"

#include "engine/animation/BoneRider.h"
#include "engine/drawing/Painter.h"
#include "engine/Guard.h"
#include "engine/interface/Image.h"
#include "engine/Log.h"
#include "engine/Object.h"
#include "engine/PerRun.h"
#include "engine/Text.h"
#include "engine/Time.h"

namespace engine {

DESCRIBE(BoneSteer, void, bone, way, object)
DESCRIBE(SkeletonCalls, void, event, calls)
REGISTER_TYPE(Skeleton)
void Skeleton::describe(TypeBuilder<Skeleton>& type) {
  type.base<Graphic>();
  type.add<&Skeleton::data_>("data");
  ENGINE_FOR_EACH(ENGINE_ADD_MEMBER, Skeleton, plays, speed, realTime, steers, when, reset, playOnce, clear, clearAll,
                  setSkin, emptySlot, resetSlots)
}

namespace {
// Plain pointers to the enabled skeletons; onDisabled() must take each one out again.
PerRun<std::vector<Skeleton*>> skeletons;

bool fits(std::string_view name, std::string_view wanted) {
  // A star at the end stands for any rest: "arm*" fits "arm" and "armLeft", while "arm" fits only
  // itself.
  return wanted.ends_with('*') ? name.starts_with(wanted.substr(0, wanted.size() - 1)) : name == wanted;
}
}

const std::string& SkeletonEntry::name() const {
  // Gives the returned reference something lasting to point to when the entry plays nothing.
  static const std::string none;
  return animation_ ? animation_->name : none;
}

float SkeletonEntry::current() const {
  // For a length of 2 and a time of 5, a loop stands at 1 and a single run stays at 2.
  return loop && length_ > 0 ? std::fmod(time_, length_) : std::min(time_, length_);
}

Skeleton::~Skeleton() = default;

void Skeleton::onFilled() {
  if (!data_) return;
  for (const auto& steer : steers) {
    if (data_->bone(steer.bone) < 0) throw std::runtime_error("the skeleton has no bone \"" + steer.bone + "\"");
  }
}

void Skeleton::onCreated() {
  prepare();
}

// A skeleton may be given an animation or a skin before it is shown for the first time.
void Skeleton::prepare() {
  // The size tells whether setData() has run for this data. setData() calls back here through
  // setSkins() and play(), and ends that circle by sizing poses_ first.
  if (data_ && poses_.size() != data_->bones().size()) setData(data_);
}

void Skeleton::onEnabled() {
  Graphic::onEnabled();
  skeletons->push_back(this);
  // Poses at once, so the first picture does not show the bones where they were left.
  pose();
}

void Skeleton::onDisabled() {
  Graphic::onDisabled();
  std::erase(*skeletons, this);
}

void Skeleton::setData(std::shared_ptr<SkeletonData> data) {
  data_ = std::move(data);
  const std::size_t count = data_ ? data_->bones().size() : 0;
  slots_.assign(count, {});
  poses_.assign(count, {});
  // The pose a mix starts from; it needs the same size as poses_, or apply() skips the mix.
  played_ = poses_;
  places_.assign(count, {});
  tracks_.clear();
  events_.clear();
  // An empty list puts the bones' own pictures into the slots.
  setSkins({});
  if (has(plays)) play(0, plays, true);
  pose();
}

void Skeleton::reset() {
  // Listeners go as well. Running tracks, skins and emptied slots are dropped by setData().
  onEvent.clear();
  setData(data_);
}

float Skeleton::length(std::string_view animation) const {
  const auto* found = data_ ? data_->animation(animation) : nullptr;
  return found ? found->length : 0;
}

// Tracks

SkeletonEntryRef Skeleton::makeEntry(int track, std::string_view animation, bool loop) const {
  const auto* found = data_ ? data_->animation(animation) : nullptr;
  if (!found || track < 0) {
    // An unknown name or a negative track is only logged; callers get null and the track keeps
    // what it plays.
    Log::warning(path() + " has no animation \"" + std::string(animation) + "\"");
    return nullptr;
  }
  const auto entry = std::make_shared<SkeletonEntry>();
  entry->data_ = data_;
  entry->animation_ = found;
  entry->track_ = track;
  entry->length_ = found->length;
  entry->loop = loop;
  return entry;
}

void Skeleton::begin(const SkeletonEntryRef& entry) {
  prepare();
  const auto number = static_cast<std::size_t>(entry->track_);
  if (tracks_.size() <= number) tracks_.resize(number + 1);
  Track& track = tracks_[number];
  // An entry still mixing in has bones on their way from an older animation. They stay in the
  // list, or they would jump when the next entry takes over.
  const bool stillMixing = track.entry && track.entry->played_ < track.entry->mix;
  if (!stillMixing) track.mixed.clear();
  // The mix concerns the bones of both animations: those of the old one must find their way back
  // even if the new one does not move them.
  for (const SkeletonEntry* part : {track.entry.get(), entry.get()}) {
    if (!part || !part->animation_) continue;
    for (const auto& line : part->animation_->lines) {
      if (std::find(track.mixed.begin(), track.mixed.end(), line.bone) == track.mixed.end()) {
        track.mixed.push_back(line.bone);
      }
    }
  }
  // Starts from the pose last played, so a change in the middle of a mix goes on from there.
  track.before = played_;
  track.entry = entry;
}

SkeletonEntryRef Skeleton::play(int track, std::string_view animation, bool loop) {
  const SkeletonEntryRef entry = makeEntry(track, animation, loop);
  if (entry) begin(entry);
  return entry;
}

SkeletonEntryRef Skeleton::queue(int track, std::string_view animation, bool loop) {
  SkeletonEntryRef last = playing(track);
  // With nothing on the track there is nothing to wait for, so it starts at once.
  if (!last) return play(track, animation, loop);
  while (last->next_) last = last->next_;
  // Goes to the end of the chain. An unknown animation leaves the chain as it was.
  return last->next_ = makeEntry(track, animation, loop);
}

SkeletonEntryRef Skeleton::playNothing(int track, float mix) {
  if (track < 0) return nullptr;
  const auto entry = std::make_shared<SkeletonEntry>();
  entry->track_ = track;
  // An entry without an animation that lasts as long as its mix: the bones ease back to what the
  // other tracks say, and then the entry counts as completed, so a queued one can follow.
  entry->length_ = entry->mix = mix;
  begin(entry);
  return entry;
}

void Skeleton::clear(int track) {
  // Without a mix: the next pose simply lacks this track. Queued entries go with it.
  if (playing(track)) tracks_[static_cast<std::size_t>(track)] = {};
}

void Skeleton::clearAll() {
  tracks_.clear();
}

SkeletonEntryRef Skeleton::playing(int track) const {
  const auto number = static_cast<std::size_t>(track);
  return track >= 0 && number < tracks_.size() ? tracks_[number].entry : nullptr;
}

// Time

void Skeleton::advanceAll() {
  // By index, because a listener may enable or disable skeletons and so change the list during the
  // loop.
  for (std::size_t i = 0; i < skeletons->size(); ++i) {
    Skeleton* const skeleton = (*skeletons)[i];
    if (!skeleton->alive()) continue;
    guarded(skeleton, "a skeleton", [skeleton] {
      skeleton->advance((skeleton->realTime ? Time::realFrame() : Time::frame()) * skeleton->speed);
      // A listener called from advance() may have destroyed the skeleton.
      if (skeleton->alive()) skeleton->pose();
    });
  }
}

void Skeleton::advance(float seconds) {
  constexpr float Afterglow = 0.2f;  // seconds of the brightest flash
  // A standstill passes no events and starts no queued entries either.
  if (seconds <= 0) return;
  // A flash of full strength is gone after 0.2 seconds; a frame of 0.05 seconds takes 0.25 off its
  // alpha.
  light_.a = std::max(0.f, light_.a - seconds / Afterglow);
  // First all tracks move and only note what they passed. Calling listeners here could change
  // tracks_ during the loop.
  for (const Track& track : tracks_) {
    if (track.entry) advance(*track.entry, seconds);
  }
  // A listener of an event may play another animation, also on this skeleton.
  const auto events = std::exchange(events_, {});
  for (const auto& [entry, event] : events) {
    // A null event stands for the end of the animation or of one of its rounds.
    if (!event) {
      entry->onComplete();
    } else {
      tell(entry, *event);
    }
  }
  for (std::size_t i = 0; i < tracks_.size(); ++i) {
    // Read after the listeners ran, so an animation one of them has started is not replaced by the
    // old queue. The copy keeps the old entry, and its next_, alive while begin() overwrites the
    // track.
    const SkeletonEntryRef entry = tracks_[i].entry;
    if (!entry || !entry->next_ || !entry->completed_) continue;
    begin(entry->next_);
  }
}

// Moves an animation on, and notes the events and the ends on its way. An event at the very start of a round comes too.
void Skeleton::advance(SkeletonEntry& entry, float seconds) {
  constexpr float Rounding = 1e-4f;  // seconds by which a sum of frames may fall short of the end
  const SkeletonEntryRef self = tracks_[static_cast<std::size_t>(entry.track_)].entry;
  const auto pass = [&](float start, float end, bool withStart) {
    if (!entry.animation_) return;
    for (const auto& event : entry.animation_->events) {
      // Start is left out and end included, so neighbouring frames do not tell an event on their
      // border twice. An event at 0 needs withStart.
      if (event.at <= end && (event.at > start || (withStart && event.at == start))) {
        events_.emplace_back(self, &event.name);
      }
    }
  };
  const auto isAtEnd = [&entry] { return entry.time_ >= entry.length_ - Rounding; };
  const auto end = [&] {
    entry.completed_ = true;
    events_.emplace_back(self, nullptr);
  };

  float from = entry.time_;
  bool isAtStart = !std::exchange(entry.begun_, true);
  // Real progress for the mix, untouched by the entry's own speed, which only changes time_.
  entry.played_ += seconds;
  entry.time_ += seconds * entry.speed;
  if (!entry.loop || entry.length_ <= 0) {
    pass(from, entry.time_, isAtStart);
    // Without isAtStart an entry of length 0 would count as ended before its first step.
    const bool hasEndedBefore = from >= entry.length_ && !isAtStart;
    if (isAtEnd() && !hasEndedBefore) end();
    return;
  }
  // A long frame may pass several rounds: length 0.5, time 0.4 and a step of 1.2 give 1.6, so
  // three ends and a rest of 0.1.
  while (isAtEnd()) {
    pass(from, entry.length_, isAtStart);
    end();
    // Rounding may declare the end a little early, and the difference would then be negative.
    entry.time_ = std::max(0.f, entry.time_ - entry.length_);
    from = 0;
    isAtStart = true;
    // The queued entry takes over at this end, so further rounds and their events are left out.
    if (entry.next_) return;
  }
  pass(from, entry.time_, isAtStart);
}

void Skeleton::tell(SkeletonEntryRef entry, const std::string& event) {
  onEvent(*entry, event);
  for (std::size_t i = 0; i < when.size(); ++i) {
    // Upper and lower case make no difference here, while onEvent gets the name as it is written
    // in the data.
    if (lowerCase(when[i].event) == lowerCase(event)) when[i].calls();
  }
}

// Pictures

void Skeleton::setSkins(const std::vector<std::string>& skins) {
  prepare();
  if (!data_) return;
  // Starts from the bones' own pictures, so skins named earlier leave nothing behind. Of the skins
  // given, a later one wins where both dress the same bone.
  for (std::size_t i = 0; i < slots_.size(); ++i) slots_[i].picture = data_->bones()[i].picture;
  for (const std::string& name : skins) {
    const auto* skin = data_->skin(name);
    if (!skin) {
      Log::warning(path() + " has no skin \"" + name + "\"");
      continue;
    }
    for (const auto& [bone, picture] : skin->pictures) slots_[static_cast<std::size_t>(bone)].picture = picture;
  }
}

void Skeleton::emptySlot(std::string slot) {
  prepare();
  for (std::size_t i = 0; i < slots_.size(); ++i) {
    // Kept apart from the picture, so the slot stays empty when the skin changes.
    if (fits(data_->bones()[i].name, slot)) slots_[i].emptied = true;
  }
}

void Skeleton::resetSlots() {
  for (Slot& slot : slots_) slot.emptied = false;
}

// Poses

namespace {
struct Moment {
  const SkeletonData::Key& from;
  const SkeletonData::Key& to;
  float share;
};

Moment find(const std::vector<SkeletonData::Key>& keys, float at) {
  // The key before and the key after `at`; there must be at least one key. Outside the keys both
  // ends are the same key with share 1.
  const auto after =
      std::upper_bound(keys.begin(), keys.end(), at, [](float t, const SkeletonData::Key& k) { return t < k.at; });
  if (after == keys.begin()) return {keys.front(), keys.front(), 1};
  if (after == keys.end()) return {keys.back(), keys.back(), 1};
  // The easing belongs to the key that is being approached. The divisor is above 0, as the first
  // key after `at` lies strictly later.
  return {after[-1], *after, after->easing((at - after[-1].at) / (after->at - after[-1].at))};
}
}

void Skeleton::apply(const SkeletonEntry& entry, std::vector<BonePose>& poses) {
  for (const auto& line : entry.animation_->lines) {
    const float length = line.keys.back().at;
    const Moment moment =
        find(line.keys, line.again && length > 0 ? std::fmod(entry.current(), length) : entry.current());
    const Vec2 value = moment.from.value + (moment.to.value - moment.from.value) * moment.share;
    BonePose& pose = poses[static_cast<std::size_t>(line.bone)];
    switch (line.channel) {
      case SkeletonData::Channel::Move:
        pose.move = value;
        break;
      case SkeletonData::Channel::Turn:
        pose.turn = value.x;
        break;
      case SkeletonData::Channel::Size:
        pose.size = value;
        break;
      case SkeletonData::Channel::Color:
        pose.color = lerp(moment.from.color, moment.to.color, moment.share);
        break;
      case SkeletonData::Channel::Picture:
        // Pictures cannot be mixed; the old one stays until the share reaches 1. The pose points
        // into the keys of the data instead of copying.
        pose.picture = moment.share < 1 ? &moment.from : &moment.to;
        break;
    }
  }
}

void Skeleton::apply(const Track& track) {
  const SkeletonEntry& entry = *track.entry;
  const float share = entry.mix > 0 ? clamp01(entry.played_ / entry.mix) : 1;
  // Once mixed in, or when the remembered pose belongs to another number of bones, the animation
  // is written straight over the tracks before it.
  if (share >= 1 || track.before.size() != poses_.size()) {
    if (entry.animation_) apply(entry, poses_);
    return;
  }
  // The goal of the mix is the pose of the earlier tracks with this animation on top. Bones
  // outside track.mixed keep what those tracks gave them.
  target_ = poses_;
  if (entry.animation_) apply(entry, target_);
  const float eased = Easing(Easing::InOutSine)(share);
  for (const int bone : track.mixed) {
    const auto i = static_cast<std::size_t>(bone);
    const BonePose& from = track.before[i];
    const BonePose& to = target_[i];
    // The picture changes at the start of the mix, the rest gradually.
    poses_[i] = {lerp(from.move, to.move, eased), from.turn + (to.turn - from.turn) * eased,
                 lerp(from.size, to.size, eased), lerp(from.color, to.color, eased), to.picture};
  }
}

void Skeleton::pose() {
  if (!data_) return;
  unit_ = Frame::of(object()) ? InterfaceUnits : 1;
  // Back to rest first: bones that no track moves must not keep last frame's values. Tracks then
  // write in order, so a later one wins.
  poses_.assign(poses_.size(), {});
  for (const Track& track : tracks_) {
    if (track.entry) apply(track);
  }
  // Kept before placeBones(), whose steering changes poses_. Otherwise the next mix would start
  // from a steered pose and be steered again.
  played_ = poses_;
  placeBones();
  for (std::size_t i = 0; i < riders_.size(); ++i) {
    if (riders_[i]) riders_[i]->ride();
  }
}

Matrix Skeleton::local(std::size_t bone) const {
  const auto& rest = data_->bones()[bone];
  const BonePose& pose = poses_[bone];
  const Vec2 x = Vec2{1, 0}.turned(rest.rotation + pose.turn);
  // Sizes are those of the picture, which may lie askew on its bone.
  return {x, {-x.y, x.x}, rest.position + pose.move};
}

void Skeleton::placeBones() {
  const auto& bones = data_->bones();
  const Matrix base{{unit_, 0}, {0, unit_}, {}};
  // Parents must come before their children in the list, since a child is placed upon the finished
  // place of its parent.
  for (std::size_t i = 0; i < bones.size(); ++i) {
    // Before local(), which reads the pose that steering changes.
    if (!steers.empty()) steer(i);
    const Matrix own = local(i);
    Matrix& place = places_[i];
    place = bones[i].parent < 0 ? base * own : places_[static_cast<std::size_t>(bones[i].parent)] * own;
    if (const Vec2 size = poses_[i].size; size != Vec2{1, 1}) {
      // Turns to the axes of the picture, stretches and turns back. As the result is stored as the
      // bone's place, its children are stretched along.
      const Vec2 upright = Vec2{1, 0}.turned(bones[i].pictureRotation);
      const Matrix turned{upright, {-upright.y, upright.x}, {}};
      const Matrix sized{{size.x, 0}, {0, size.y}, {}};
      place = place * turned * sized * turned.inverse();
    }
  }
}

// Changes the pose so that the bone does what its object wants. The animation's turn is added to that, so a gun that
// aims still recoils.
void Skeleton::steer(std::size_t bone) {
  const auto& bones = data_->bones();
  for (const BoneSteer& steer : steers) {
    if (!steer.object) continue;
    const int steered = data_->bone(steer.bone);
    if (steered < 0) continue;
    const auto index = static_cast<std::size_t>(steered);
    const int parent = bones[bone].parent;
    const Matrix above = parent < 0 ? Matrix{{unit_, 0}, {0, unit_}, {}} : places_[static_cast<std::size_t>(parent)];
    // The target's position, taken into the object's space and from there into that of the parent
    // bone, where rest positions and moves are measured.
    const auto goal = [&] { return above.inverse().point(object().toLocal(steer.object->position())); };
    if (steer.way == Steering::Reach) {
      // The steered bone is the lower of the two. The work is done when its parent's turn comes,
      // as both turns must be known before the upper bone is placed.
      if (bones[index].parent == static_cast<int>(bone)) reach(bone, index, goal());
    } else if (index == bone && steer.way == Steering::Follow) {
      // local() adds the rest position again, so the bone lands on the goal whatever the animation
      // moves.
      poses_[bone].move = goal() - bones[bone].position;
    } else if (index == bone) {
      const Vec2 way = goal() - bones[bone].position - poses_[bone].move;
      // A goal right on the bone has no direction, so the bone keeps its turn. At rest rotation 30
      // and a goal at 50 degrees, 20 is added.
      if (way.squaredLength() > 1e-6f) poses_[bone].turn += wrap180(way.angle() - bones[bone].rotation);
    }
  }
}

// Two bones and the line between root and goal make a triangle whose sides are known. It keeps bending the way it does
// at rest.
void Skeleton::reach(std::size_t upper, std::size_t lower, Vec2 goal) {
  const auto& bones = data_->bones();
  const Vec2 root = bones[upper].position + poses_[upper].move;
  const Vec2 knee = bones[lower].position;
  const float a = knee.length(), b = bones[lower].length;
  // Both lengths are divisors in corner().
  if (a <= 0 || b <= 0) return;
  const Vec2 way = goal - root;
  // Keeps the triangle possible: with sides 3 and 4, a goal 10 away counts as 6.999, and the limb
  // stretches toward it almost straight.
  const float c = std::clamp(way.length(), std::abs(a - b) + 1e-3f, a + b - 1e-3f);
  const float bend = bones[lower].rotation < 0 ? 1.f : -1.f;
  const auto corner = [](float opposite, float p, float q) {
    // The angle between the sides p and q by the law of cosines; the clamp keeps rounding errors
    // out of acos.
    return std::acos(std::clamp((p * p + q * q - opposite * opposite) / (2 * p * q), -1.f, 1.f)) * RadiansToDegrees;
  };
  // With a = 3, b = 4, a goal 5 away along x and bend 1, the upper bone points to 53.13 degrees.
  // The corner at the knee is 90, so the lower one turns by -90 to -36.87 and ends at (5, 0).
  const float direction = way.angle() + bend * corner(b, a, c);
  // Replaces the animated turn instead of adding to it. The knee need not lie on the bone's own
  // axis, hence its angle is taken off here and added for the lower bone.
  poses_[upper].turn = wrap180(direction - knee.angle() - bones[upper].rotation);
  poses_[lower].turn = wrap180(-bend * (180 - corner(c, a, b)) + knee.angle() - bones[lower].rotation);
}

std::optional<Matrix> Skeleton::bone(std::string_view name) const {
  const int index = data_ ? data_->bone(name) : -1;
  if (index < 0) return std::nullopt;
  // Relative to the object, as of the last time the bones were placed.
  return places_[static_cast<std::size_t>(index)];
}

// Drawing

namespace {
Matrix upright(const SkeletonData::Bone& bone) {
  if (bone.pictureRotation == 0) return {};
  const Vec2 x = Vec2{1, 0}.turned(bone.pictureRotation);
  return {x, {-x.y, x.x}, {}};
}
}

void Skeleton::draw(Painter& painter) {
  if (!data_) return;
  drawPictures(painter);
  if (light_.a <= 0) return;
  // The flash is a second pass over the same pictures, tinted and in another blend. Blend and tint
  // must be set back, or what is drawn next would get them.
  painter.pushTint(light_);
  painter.setBlend(Blend::Shine);
  drawPictures(painter);
  painter.setBlend(Blend::Cover);
  painter.popTint();
}

// All that one picture sheds comes at once, or the painter would change its texture each time.
void Skeleton::drawEdge(Painter& painter, float width, Color light) {
  constexpr int Ways = 8;
  if (!data_) return;
  painter.pushTint(light);
  painter.setBlend(Blend::Shine);
  forEachPicture([&](const Picture& picture, const Matrix& place, Color color) {
    for (int i = 0; i < Ways; ++i) {
      Matrix aside = place;
      // Eight copies, 45 degrees apart. The place already contains the object's matrix, so the
      // width is not scaled by the object or turned with it.
      aside.origin += Vec2{width, 0}.turned(360.0f * static_cast<float>(i) / Ways);
      painter.picture(picture, aside, picture.size, color);
    }
  });
  painter.setBlend(Blend::Cover);
  painter.popTint();
}

void Skeleton::drawPictures(Painter& painter) {
  forEachPicture([&painter](const Picture& picture, const Matrix& place, Color color) {
    painter.picture(picture, place, picture.size, color);
  });
}

template <class Draw>
void Skeleton::forEachPicture(const Draw& draw) {
  const Matrix& world = object().matrix();
  // The order of drawing is its own list, apart from the order of the bones, which puts parents
  // first. data_ must be set here.
  for (const int bone : data_->drawingOrder()) {
    const auto i = static_cast<std::size_t>(bone);
    const BonePose& pose = poses_[i];
    // A picture key with a value above 0 shows its own picture, or none if it has none. Any other
    // key leaves the one in the slot.
    const bool shown = pose.picture && pose.picture->value.x > 0;
    const Picture* picture = shown ? pose.picture->picture.get() : slots_[i].picture.get();
    if (!picture || slots_[i].emptied) continue;
    draw(*picture, world * places_[i] * upright(data_->bones()[i]), color() * pose.color);
  }
}

Rect Skeleton::extent() {
  // May be asked before the first pose; without this there would be no slots to measure.
  prepare();
  return covered();
}

Rect Skeleton::covered() const {
  std::optional<Rect> whole;
  if (!data_ || slots_.empty()) return {};
  for (const int bone : data_->drawingOrder()) {
    const auto i = static_cast<std::size_t>(bone);
    // Measures the slots' pictures, so one that an animation shows for a while does not change the
    // area.
    const Picture* picture = slots_[i].picture.get();
    if (!picture || slots_[i].emptied) continue;
    const Matrix place = places_[i] * upright(data_->bones()[i]);
    const Rect area = place.around(picture->area(picture->size));
    whole = whole ? whole->with(area) : area;
  }
  return whole.value_or(Rect{});
}

std::optional<Rect> Skeleton::bounds() const {
  if (!data_) return std::nullopt;
  // covered() is in the object's space; this is the upright rectangle around it after the object's
  // matrix.
  return object().matrix().around(covered());
}

}
