#pragma once

#include "foundation/Random.h"
#include "qel/rules/artifact/KidRules.h"
#include "server/core/Call.h"

// A player's kids, "develop.nursery": a list of growing kids, one of graduates, and one of duos, which are graduates
// with a partner. Each list has `babys` by uid. A kid is always set as a whole, and none of its fields is ever erased,
// since the game would then remove the kid from its list.
class Nursery {
 public:
  using Category = ArtifactKidCategory;
  explicit Nursery(Record& player) : _player(player) {}

  Value getKids(Category category) const;
  // Refuses the request if the list has no such kid.
  Value require(Category category, const std::string& uid) const;
  // True if the list has room for one more kid. In the list of duos, a seat is kept for each graduate with an open
  // wish.
  bool hasFreeSeat(Category category) const;

  void put(Category category, const std::string& uid, const Value& kid);
  void remove(Category category, const std::string& uid);

  // Adds a new kid and returns its uid. The more charm the heroine has, the rarer kids she finds.
  std::string welcomeKid(int64_t charm, Random& random = Random::shared());
  void graduate(const std::string& uid, Random& random = Random::shared());
  // For townsfolk and the veteran: adds a graduate with a name, even without a free seat, and returns its uid.
  std::string addGraduate(int64_t charm, Random& random = Random::shared());
  // Moves the graduate to the list of duos. `partner` has the form of `describe`.
  void engage(const std::string& uid, const Value& partner);
  // Returns the kid as other players see it.
  Value describe(const std::string& uid, const Value& kid) const;

  static std::string drawGraduateSkill(const Value& kid, Random& random = Random::shared());
  static std::string drawName(const Value& kid, Random& random);

 private:
  Record& _player;
};
