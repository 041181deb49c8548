/*
 * Turns the JSON of a skeleton into SkeletonData: bones, the order of their pictures, skins and
 * animations. Included files are merged first, then the drawing's parts and the "bones" member
 * become drafts in the drawing's coordinates, and connect() makes them into bones relative to
 * their parents. Skins and animations come last, because they refer to bones by index. The
 * accessors look things up by name in the finished lists, and load() goes through Content::shared
 * under a key made from the path.
 */
#include "engine/animation/SkeletonData.h"

#include <nlohmann/json.hpp>

#include "engine/At.h"
#include "engine/Content.h"
#include "engine/drawing/Picture.h"
#include "engine/Text.h"

namespace engine {

namespace {
// Gives a pointer into the list itself, or null when nothing has the name; bone() and place()
// subtract data() from it to get an index, so the list must be contiguous.
template <class List>
auto* named(const List& list, std::string_view name) {
  return findBy(list, name, &List::value_type::name);
}

// Merges `over` into `under`: objects member by member, while other values replace what was there. A null removes a
// member.
void mergeInto(Json& under, const Json& over) {
  // Only two objects can be merged by member; anything else, arrays included, is replaced whole.
  // With {"a": {"x": 1, "y": 2}} below and {"a": {"x": null, "z": 3}} above, the result is {"a":
  // {"y": 2, "z": 3}}.
  if (!under.is_object() || !over.is_object()) {
    under = over;
    return;
  }
  for (const auto& [name, value] : over.items()) {
    if (value.is_null()) {
      under.erase(name);
    } else if (under.contains(name)) {
      mergeInto(under[name], value);
    } else {
      under[name] = value;
    }
  }
}
}

const SkeletonData::Animation* SkeletonData::animation(std::string_view name) const {
  return named(animations_, name);
}
const SkeletonData::Skin* SkeletonData::skin(std::string_view name) const {
  return named(skins_, name);
}
// The index into bones_, or -1 when there is none.
int SkeletonData::bone(std::string_view name) const {
  const Bone* bone = named(bones_, name);
  return bone ? static_cast<int>(bone - bones_.data()) : -1;
}

// Reads one skeleton and is then used up: data_ and drafts_ are filled as it goes, and read()
// hands out data_ itself.
class SkeletonReader {
 public:
  explicit SkeletonReader(std::string_view name) : reader_(std::string(name)) {}

  std::shared_ptr<SkeletonData> read(const Json& own) {
    own_ = &own;
    const Json whole = withIncluded(own);
    for (const auto& [key, value] : whole.items()) {
      if (std::find(Members.begin(), Members.end(), key) == Members.end()) reader_.unknownField(key);
    }
    // The drafts of the drawing must exist before "bones" is read, since its entries mostly change
    // drafts that are there already.
    if (whole.contains("drawing")) within("drawing", [&] { addDrawing(detail::readText(whole["drawing"])); });
    each(whole, "bones", [this](const std::string& name, const Json& bone) { readBone(name, bone); });
    // From here on bones have indexes, which skins and animation lines store.
    connect();
    each(whole, "skins", [this](const std::string& name, const Json& skin) { readSkin(name, skin); });
    each(whole, "animations", [this](const std::string& name, const Json& lines) { readAnimation(name, lines); });
    return data_;
  }

 private:
  using Bone = SkeletonData::Bone;
  using Key = SkeletonData::Key;
  using Channel = SkeletonData::Channel;

  // While reading, a bone lies where the drawing has it, whatever it stands on.
  struct Draft {
    std::string name;
    std::string on;
    std::string to;
    std::string before;
    Vec2 at;
    std::optional<float> turn;
    std::shared_ptr<Picture> picture;
  };

  static constexpr std::array<std::string_view, 5> Members{"include", "drawing", "bones", "skins", "animations"};

  // Runs `read` with `place` added to the trail, so that a report can tell where it was. An
  // exception goes to fieldFailed() while it is still being handled; if that returns, the trail is
  // restored and reading goes on with the next member.
  template <class Read>
  void within(const std::string& place, const Read& read) {
    reader_.trail.push_back(place);
    try {
      read();
    } catch (...) {
      reader_.fieldFailed();
    }
    reader_.trail.pop_back();
  }

  template <class Read>
  void each(const Json& json, const char* member, const Read& read) {
    const auto found = json.find(member);
    if (found == json.end()) return;
    within(member, [&] {
      for (const auto& [name, value] : found->items()) within(name, [&, &n = name, &v = value] { read(n, v); });
    });
  }

  static Json withIncluded(const Json& json) {
    const auto include = json.find("include");
    if (include == json.end()) return json;
    const std::string path = detail::readText(*include);
    const auto original = Content::json(path, Missing::IsFine);
    if (!original) throw JsonError("there is no skeleton " + path + " to include");
    // An included file may include another, so the innermost one lies undermost and each file's
    // own members win over what it includes. The result keeps the "include" member, which is why
    // Members lists it.
    Json whole = withIncluded(*original);
    mergeInto(whole, json);
    return whole;
  }

  std::shared_ptr<Picture> pictureOf(const Json& json) const {
    const std::string path = detail::readText(json);
    // An empty path stands for no picture. A path without a slash is a part of the skeleton's own
    // drawing: "lid" with the drawing "Rig/Pot" loads "Rig/Pot/lid".
    if (path.empty()) return nullptr;
    return Picture::load(contains(path, "/") ? path : drawing_ + "/" + path);
  }

  void addDrawing(const std::string& drawing) {
    drawing_ = drawing;
    const auto rig = Content::json("pictures/" + drawing + "/rig", Missing::IsFine);
    if (!rig) throw JsonError("there is no drawing " + drawing + " with parts");
    for (const auto& [part, places] : rig->items()) {
      const std::string path = drawing + "/" + part;
      const auto picture = Picture::exists(path) ? Picture::load(path) : nullptr;
      for (std::size_t i = 0; i < places.size(); ++i) {
        Draft bone;
        // A part that lies in several places becomes several bones with the same picture: "wheel"
        // with three places gives "wheel", "wheel2" and "wheel3".
        bone.name = i == 0 ? part : part + std::to_string(i + 1);
        valueType<Vec2>().read(&bone.at, places[i], reader_);
        bone.picture = picture;
        drafts_.push_back(std::move(bone));
      }
    }
  }

  // A star counts only at the end: "wheel*" fits "wheel" and "wheel2", and "*" alone fits every
  // name.
  static bool fits(std::string_view name, std::string_view wanted) {
    return wanted.ends_with('*') ? name.starts_with(wanted.substr(0, wanted.size() - 1)) : name == wanted;
  }

  void readBone(const std::string& name, const Json& json) {
    bool found = false;
    for (Draft& bone : drafts_) {
      if (!fits(bone.name, name)) continue;
      found = true;
      readBone(bone, json);
    }
    // A pattern that fits nothing is passed over and never makes a bone.
    if (found || name.ends_with('*')) return;
    if (!json.contains("at")) {
      // Entries from an included file may name parts that this drawing lacks; only the skeleton's
      // own file is held to it.
      if (isOwn({"bones", name})) throw JsonError("the drawing has no such part, and no place is given");
      return;
    }
    drafts_.push_back({name});
    readBone(drafts_.back(), json);
  }

  // Changes only what the entry names, so that several entries, such as a pattern and a full name,
  // can add to the same draft.
  void readBone(Draft& bone, const Json& json) {
    for (const auto& [key, value] : json.items()) {
      if (key == "on") {
        bone.on = detail::readText(value);
      } else if (key == "to") {
        bone.to = detail::readText(value);
      } else if (key == "before") {
        bone.before = detail::readText(value);
      } else if (key == "at") {
        valueType<Vec2>().read(&bone.at, value, reader_);
      } else if (key == "turn") {
        bone.turn = static_cast<float>(detail::readNumber(value));
      } else if (key == "picture") {
        bone.picture = pictureOf(value);
      } else {
        reader_.unknownField(key);
      }
    }
  }

  // Bones in an order in which parents come first, each relative to its parent.
  void connect() {
    for (std::size_t i = 0; i < drafts_.size(); ++i) place(i, 0);
    for (std::size_t i = 0; i < drafts_.size(); ++i) {
      const int bone = data_->bone(drafts_[i].name);
      auto spot = data_->order_.end();
      if (!drafts_[i].before.empty()) {
        // Both a missing name and a draft further on give the end here, as neither is in order_
        // yet. With the drafts a, b, c, where c has `before` a, the order becomes c, a, b.
        spot = std::find(data_->order_.begin(), spot, data_->bone(drafts_[i].before));
      }
      data_->order_.insert(spot, bone);
    }
  }

  int place(std::size_t i, int depth) {
    const Draft& draft = drafts_[i];
    // The bone may have been placed already as the parent of an earlier draft.
    if (const int done = data_->bone(draft.name); done >= 0) return done;
    // A ring of `on` names would recurse without end, so a chain of more than 100 parents is taken
    // for one.
    if (depth > 100) throw JsonError("\"" + draft.name + "\" stands on itself");
    Bone bone;
    bone.name = draft.name;
    bone.picture = draft.picture;
    const float turn = turnOf(draft);
    if (const Draft* tip = named(drafts_, draft.to)) bone.length = draft.at.distance(tip->at);
    if (draft.on.empty()) {
      bone.position = draft.at;
      bone.rotation = turn;
    } else if (const Draft* parent = named(drafts_, draft.on)) {
      // The parent is placed, and so pushed, before this bone; that keeps parents ahead of their
      // children in bones_.
      bone.parent = place(static_cast<std::size_t>(parent - drafts_.data()), depth + 1);
      const float parentTurn = turnOf(*parent);
      // Turning the offset back by the parent's rotation puts it in the parent's axes: with the
      // parent at (10, 0) turned by 90 and this bone at (10, 5), the position is (5, 0), five
      // units along the parent.
      bone.position = (draft.at - parent->at).turned(-parentTurn);
      // Wrapped so that the difference stays the short way round: 170 on a parent at -170 gives
      // -20, not 340.
      bone.rotation = wrap180(turn - parentTurn);
    } else {
      // connect() runs outside within(), so the trail is empty and has to be set by hand for this
      // report.
      reader_.trail = {"bones", draft.name};
      reader_.unknownField(draft.on);
      reader_.trail.clear();
      bone.position = draft.at;
    }
    // Undoes the bone's whole rotation at rest, so that the picture stands as it was drawn however
    // the bone points.
    bone.pictureRotation = -turn;
    data_->bones_.push_back(std::move(bone));
    return static_cast<int>(data_->bones_.size()) - 1;
  }

  // The bone's rotation relative to the drawing. The tip of a bone points the way the bone does.
  float turnOf(const Draft& draft) const {
    if (draft.turn) return *draft.turn;
    if (const Draft* tip = named(drafts_, draft.to)) return (tip->at - draft.at).angle();
    const Draft* parent = named(drafts_, draft.on);
    // Goes up one step at most: a parent whose `to` names this draft has a tip, so its own call
    // returns before it gets here.
    return parent && parent->to == draft.name ? turnOf(*parent) : 0;
  }

  void readSkin(const std::string& name, const Json& json) {
    SkeletonData::Skin skin{name, {}};
    for (const auto& [bone, picture] : json.items()) {
      const int index = data_->bone(bone);
      // Gives up the whole skin, as it is added only after the loop.
      if (index < 0) throw JsonError("there is no bone \"" + bone + "\"");
      skin.pictures.emplace_back(index, pictureOf(picture));
    }
    data_->skins_.push_back(std::move(skin));
  }

  void readAnimation(const std::string& name, const Json& json) {
    SkeletonData::Animation animation;
    animation.name = name;
    for (const auto& [member, value] : json.items()) {
      if (member == "length") continue;
      within(member, [&, &member = member, &value = value] {
        if (member == "events") {
          readEvents(animation, value);
        } else {
          readLines(animation, member, value);
        }
      });
    }
    // Without a given length the animation lasts until its last key or event: keys up to 1.2 and
    // an event at 1.5 make 1.5. A given length replaces this, even with a shorter one. back() is
    // allowed because readKeys() refuses an empty list.
    for (const auto& line : animation.lines) animation.length = std::max(animation.length, line.keys.back().at);
    for (const auto& event : animation.events) animation.length = std::max(animation.length, event.at);
    if (json.contains("length")) animation.length = static_cast<float>(detail::readNumber(json["length"]));
    data_->animations_.push_back(std::move(animation));
  }

  void readEvents(SkeletonData::Animation& animation, const Json& json) {
    for (const Json& event : json) {
      animation.events.push_back({static_cast<float>(valueAt<double>(event, 0)), valueAt<std::string>(event, 1)});
    }
    // Stable, so that events at the same moment keep the order of the file.
    std::stable_sort(animation.events.begin(), animation.events.end(),
                     [](const auto& a, const auto& b) { return a.at < b.at; });
  }

  void readLines(SkeletonData::Animation& animation, const std::string& wanted, const Json& json) {
    bool found = false;
    for (std::size_t bone = 0; bone < data_->bones_.size(); ++bone) {
      if (!fits(data_->bones_[bone].name, wanted)) continue;
      found = true;
      for (const auto& [channel, keys] : json.items()) {
        within(channel, [&, &channel = channel, &keys = keys] {
          const auto kind = std::find(Channels.begin(), Channels.end(), channel);
          if (kind == Channels.end()) throw JsonError("a bone has move, turn, size, color and picture");
          // The position in Channels is the enum's value, so the two must keep the same order.
          const auto which = static_cast<Channel>(kind - Channels.begin());
          // A closing "again" is a mark on the line and not a key; readKeys() stops at it.
          const bool again = !keys.empty() && keys.back() == "again";
          animation.lines.push_back({static_cast<int>(bone), which, readKeys(which, keys), again});
        });
      }
    }
    // An included file may name bones that only some of the skeletons which share it have.
    if (!found && isOwn({"animations", animation.name, wanted})) throw JsonError("there is no such bone");
  }

  // The key that leaves a bone as it is: no change for the other channels, but a factor of 1 for
  // the size.
  static Key atRest(Channel channel) {
    Key key;
    key.easing = Easing::InOutSine;
    if (channel == Channel::Size) key.value = {1, 1};
    return key;
  }

  std::vector<Key> readKeys(Channel channel, const Json& json) {
    std::vector<Key> keys;
    for (const Json& entry : json) {
      if (entry == "again" && &entry == &json.back()) break;
      Key key = atRest(channel);
      key.at = static_cast<float>(valueAt<double>(entry, 0));
      // A line that starts later sets out from rest: [[0.5, 30]] for "turn" gives two keys, the
      // one at rest and then 30 at 0.5.
      if (keys.empty() && key.at > 0) keys.push_back(atRest(channel));
      // Equal times are allowed, which lets a value jump.
      if (!keys.empty() && key.at < keys.back().at) throw JsonError("the keys are out of order");
      std::size_t end = entry.size();
      const bool texts = channel == Channel::Color || channel == Channel::Picture;
      // A last string is the easing, but colors and pictures may have a string as their value, so
      // there it counts only from the third place on.
      if (end > (texts ? 2u : 1u) && entry[end - 1].is_string()) {
        // Taking the easing off `end` keeps it from being read as a value: [0.5, 2, "InOutSine"]
        // for "size" leaves an end of 2, so 2 goes for both axes.
        valueType<Easing>().read(&key.easing, entry[--end], reader_);
      }
      // An entry with only a time, with or without an easing, brings the channel back to rest: [1]
      // for "move" is a return by second 1.
      if (end > 1) readKey(channel, entry, end, key);
      keys.push_back(std::move(key));
    }
    if (keys.empty()) throw JsonError("there are no keys");
    return keys;
  }

  void readKey(Channel channel, const Json& entry, std::size_t end, Key& key) {
    const auto number = [&](std::size_t i) { return static_cast<float>(valueAt<double>(entry, i)); };
    switch (channel) {
      case Channel::Move:
        key.value = {number(1), number(2)};
        break;
      case Channel::Turn:
        key.value.x = number(1);
        break;
      case Channel::Size:
        key.value = {number(1), number(end > 2 ? 2 : 1)};
        break;
      case Channel::Color:
        valueType<Color>().read(&key.color, entry[1], reader_);
        break;
      case Channel::Picture:
        key.picture = pictureOf(entry[1]);
        // Marks a key that hides the picture, as against one that shows the picture at rest.
        key.value.x = 1;
        break;
    }
  }

  // Whether the file itself says something there, and not one that it includes.
  bool isOwn(std::initializer_list<std::string_view> way) const {
    // Walks the file as it was given, not the merged whole, where the origin of a member can no
    // longer be seen.
    const Json* json = own_;
    for (const std::string_view step : way) {
      const auto found = json->find(std::string(step));
      if (found == json->end()) return false;
      json = &*found;
    }
    return true;
  }

  static constexpr std::array<std::string_view, 5> Channels{"move", "turn", "size", "color", "picture"};

  Content::AuthoredReader reader_;
  // Points to the caller's JSON, which must outlive the reading.
  const Json* own_ = nullptr;
  std::string drawing_;
  std::vector<Draft> drafts_;
  std::shared_ptr<SkeletonData> data_ = std::make_shared<SkeletonData>();
};

std::shared_ptr<SkeletonData> SkeletonData::fromJson(const Json& json, std::string_view name) {
  return SkeletonReader(name).read(json);
}

std::shared_ptr<SkeletonData> SkeletonData::load(std::string_view path) {
  // The cast back from void holds only as long as nothing else is stored under keys that begin
  // with "skeleton ". The result is null when there is no such file.
  return std::static_pointer_cast<SkeletonData>(
      Content::shared("skeleton " + std::string(path), [path]() -> std::shared_ptr<void> {
        const auto json = Content::json(path);
        if (!json) return nullptr;
        return fromJson(*json, path);
      }));
}

}
