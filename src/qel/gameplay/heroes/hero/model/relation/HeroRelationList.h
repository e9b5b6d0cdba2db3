#pragma once

#include <vector>

#include "qel/gameplay/heroes/hero/model/relation/Relation.h"

// The relations of one hero, owned or not, in the order of the hero's record in "HeroBase".
class HeroRelationList : public Object {
 public:
  // Ids that "HeroRelation" lacks are left out.
  explicit HeroRelationList(const Value& relationIds);
  // Takes over changes, by relation id.
  void synchronize(const Value& data);
  // Takes over deletions, by relation id. `Value()` deletes nothing; any other value that is no map deletes the data of
  // all relations.
  void diffDel(const Value& data);

  const std::vector<Relation>& getRelationArr() const { return _relations; }
  std::map<std::string, const Relation*> getRelationMap() const;
  // Returns null if the hero has no such relation.
  const Relation* getRelationById(std::string_view id) const;
  // Returns null if there is no relation with that index, which counts from 1.
  const Relation* getRelationByIndex(int index) const;
  std::vector<const Relation*> getHeroRelationList() const { return listOfType(RelationType::kHero); }
  std::vector<const Relation*> getEquipRelationList() const { return listOfType(RelationType::kEquip); }

  // The sum of all levels.
  int getSubLevel() const;
  // The level of the weapon relation, or 0 if the hero has none.
  int getSubRelationListFactor() const;

 private:
  std::vector<const Relation*> listOfType(std::string_view type) const;

  std::vector<Relation> _relations;
};
