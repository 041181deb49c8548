#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <vector>

#include "battle/levels/LevelWithTank.h"
#include "records/ProjectileInfor.h"

class Driver;

// A level road without waves, on which a tank of the player's is measured: what it does to enemies that stand still and
// can't be beaten, what it bears before it falls, and how far it drives. The driver must have loaded the game's scene.
//
//   ProvingGround::open(driver, {.tank = 16}).shoot({18}).damage
class ProvingGround : public LevelWithTank {
  DESCRIBED(ProvingGround)
 public:
  struct Outfit {
    std::int16_t tank = 0;
    std::vector<DataTypeResource> items;  // that it wears
    HiddenStatsList effects;              // beside theirs
    std::vector<DataDroneRef> drones;
    bool hitsCritically = false;  // otherwise that luck doesn't hide small differences
    int luck = 1;
  };

  // Clears the last one away.
  static ProvingGround& open(Driver& driver, const Outfit& outfit);

  enum Weapon { None = 0, Gun = 1, Special = 2, Automatic = 4, All = 7 };
  struct Fire {
    double damage = 0;    // a second
    double shots = 0;     // of the gun, a second
    double specials = 0;  // a minute
    double blasts = 0;    // how far those of its bullets reach
  };
  // Where the enemies stand: one at three distances, and three that queue.
  static const std::array<std::vector<float>, 4> Distances;
  // Fires whenever it can. The enemies stand so far ahead of it, and ten others have fallen before.
  Fire shoot(const std::vector<float>& distances, int weapons = All);
  // What a gain that changes with the seconds comes to in that time.
  static double meanOf(const std::function<double(double)>& gainAfter);

  struct Defence {
    double borne = 0;       // damage dealt out to it until it fell
    double lost = 0;        // health that this cost it
    double thrownBack = 0;  // damage that the enemy got
  };
  // The hits are of the same strength whatever the tank wears.
  Defence endure();

  struct Siege {
    double spared = 0;  // the part of the hits that took nothing from it
    double steady = 0;  // the part of the hits that didn't stun it, as each was meant to
    double healed = 0;  // what came back in a minute, each time as a part of the health that it lacked
  };
  // A minute of such hits, with little health left before each. An effect that comes every few seconds has begun a
  // minute earlier, so it does as much as in any other minute.
  Siege withstand();

  float drive(float seconds);

  // How far a gain may be from the one that a text promises: a tenth, or so little that nobody can feel it.
  static double slackOf(double promise) { return std::max(Unfelt, std::abs(promise) / 10); }
  static constexpr double Unfelt = 0.005;

  static constexpr int Hits = 120;  // that it has to bear in a minute

 private:
  void InitLevel() override;
  void OnSecondChange() override { hasFallen = true; }
  std::string WhereLost() const override { return {}; }
  UIName ResultOf(bool) const override { return UIName::None; }
  Stats PlayersStats(const DataUnit& unit) const override;
  engine::Ref<BaseCharacter> PlaceTarget(float distance);
  void Arm(int weapons) const;
  double ReachOfBlasts() const;
  ProjectileInfor HitOf(BaseCharacter& enemy) const;

  Driver* driver = nullptr;
  Outfit outfit;
  bool hasFallen = false;
};
