#pragma once

#include <vector>

#include "qel/gameplay/heroes/hero/model/relation/Relation.h"

// One hero's relations, in the order of his record. Also made for heroes that the player lacks.
class HeroRelationList : public Object {
 public:
  // Ids that "HeroRelation" lacks are left out.
  explicit HeroRelationList(const Value& relationIds);
  // By relation id.
  void synchronize(const Value& data);
  void diffDel(const Value& data);

  const std::vector<Relation>& getRelationArr() const { return _relations; }
  std::map<std::string, const Relation*> getRelationMap() const;
  // Null when he has none such. Indexes count from 1.
  const Relation* getRelationById(std::string_view id) const;
  const Relation* getRelationByIndex(int index) const;
  std::vector<const Relation*> getHeroRelationList() const { return listOfType(RelationType::kHero); }
  std::vector<const Relation*> getEquipRelationList() const { return listOfType(RelationType::kEquip); }

  // The sum of all levels.
  int getSubLevel() const;
  // The level of the weapon relation.
  int getSubRelationListFactor() const;

 private:
  std::vector<const Relation*> listOfType(std::string_view type) const;

  std::vector<Relation> _relations;
};
