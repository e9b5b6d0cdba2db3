#pragma once

#include "foundation/Random.h"
#include "qel/rules/artifact/KidRules.h"
#include "server/core/Call.h"

// A player's kids, "develop.nursery": three lists, each with `babys` by uid. A kid is always written as a whole, and
// keeps its fields, for to erase one would take the kid from the game's list.
class Nursery {
 public:
  using Category = ArtifactKidCategory;
  explicit Nursery(Record& player) : _player(player) {}

  Value getKids(Category category) const;
  // Refuses the call when it isn't in that list.
  Value require(Category category, const std::string& uid) const;
  // A graduate with an open wish keeps a seat among the duos.
  bool hasFreeSeat(Category category) const;

  void put(Category category, const std::string& uid, const Value& kid);
  void remove(Category category, const std::string& uid);

  // A heroine with more charm finds rarer ones. Gives its uid.
  std::string welcomeKid(int64_t charm, Random& random = Random::shared());
  void graduate(const std::string& uid, Random& random = Random::shared());
  // For townsfolk and the veteran: a named graduate, whatever the seats.
  std::string addGraduate(int64_t charm, Random& random = Random::shared());
  // Moves the graduate to the duos. `partner` is what `describe` gives.
  void engage(const std::string& uid, const Value& partner);
  // As other players see it.
  Value describe(const std::string& uid, const Value& kid) const;

  static std::string drawGraduateSkill(const Value& kid, Random& random = Random::shared());
  static std::string drawName(const Value& kid, Random& random);

 private:
  Record& _player;
};
