/*
 * Builds a hero's relations from the ids in its record and passes the server's changes and
 * deletions on to them by id. The set of relations is fixed by the constructor; later calls alter
 * their progress but not their number or order. The lookups therefore hand out pointers into the
 * vector, which hold as long as the list itself.
 */
#include "qel/gameplay/heroes/hero/model/relation/HeroRelationList.h"

#include "qel/base/config/ConfigReader.h"

HeroRelationList::HeroRelationList(const Value& relationIds) {
  for (const Value& id : relationIds.items())
    if (const Value& config = ConfigReader::getRecordById("HeroRelation", id)) {
      _relations.emplace_back(config);
      // Set after the relation is added, so the first gets 1. Left-out ids leave no gap: of three
      // ids with the second unknown, the others get 1 and 2, as `getRelationByIndex` needs.
      _relations.back().setIndex(static_cast<int>(_relations.size()));
    }
}

void HeroRelationList::synchronize(const Value& data) {
  for (Relation& relation : _relations) relation.synchronize(data[relation.getId()]);
}

void HeroRelationList::diffDel(const Value& data) {
  // A value that is no map has no entries by id, so it goes to the relations whole, and each
  // decides by it whether to clear itself.
  for (Relation& relation : _relations) relation.diffDel(data.isMap() ? data[relation.getId()] : data);
}

std::map<std::string, const Relation*> HeroRelationList::getRelationMap() const {
  std::map<std::string, const Relation*> byId;
  for (const Relation& relation : _relations) byId[relation.getId()] = &relation;
  return byId;
}

const Relation* HeroRelationList::getRelationById(std::string_view id) const {
  for (const Relation& relation : _relations)
    if (relation.getId() == id) return &relation;
  return nullptr;
}

const Relation* HeroRelationList::getRelationByIndex(int index) const {
  return index >= 1 && index <= std::ssize(_relations) ? &_relations[static_cast<size_t>(index - 1)] : nullptr;
}

std::vector<const Relation*> HeroRelationList::listOfType(std::string_view type) const {
  std::vector<const Relation*> list;
  for (const Relation& relation : _relations)
    if (relation.getType() == type) list.push_back(&relation);
  return list;
}

int HeroRelationList::getSubLevel() const {
  int sum = 0;
  for (const Relation& relation : _relations) sum += relation.getLevel();
  return sum;
}

int HeroRelationList::getSubRelationListFactor() const {
  // If several relations are of the weapon, the first in the record's order counts.
  for (const Relation& relation : _relations)
    if (RelationRules::isOfWeapon(relation.getConfig())) return relation.getLevel();
  return 0;
}
