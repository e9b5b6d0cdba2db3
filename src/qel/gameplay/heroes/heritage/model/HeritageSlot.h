#pragma once

#include "qel/gameplay/heroes/heritage/model/HeritageBonus.h"
#include "qel/gameplay/heroes/heritage/model/HeritageHeroGroup.h"

// A place in a hall. It belongs to one hero, and holds one of his forms at a time.
class HeritageSlot {
 public:
  explicit HeritageSlot(std::string_view id);
  // All that the player has of it.
  void sync(const Value& data);

  const std::string& getId() const { return _id; }
  const Value& getConfig() const { return _config; }
  // Of "HeroBase"; empty while the slot has none.
  std::string_view getOwnerId() const { return _config["HeroId"].text(); }
  std::string getOwnerName() const;

  // Of the placed form; empty, or null, without one.
  const std::string& getCurHeroId() const { return _curHeroId; }
  const HeritageHero* getCurHero() const { return getHeroById(_curHeroId); }
  const HeritageHero* getHeroById(std::string_view heroId) const;
  const std::vector<HeritageHeroGroup>& getGroupList() const { return _groupList; }
  const HeritageHeroGroup* getGroupById(std::string_view groupId) const;

  const std::vector<HeritageBonus>& getBonusList() const { return _bonusList; }
  // The placed form counts one plus this many times.
  double getSubRate() const { return _subRate; }

 private:
  std::string _id, _curHeroId;
  Value _config;
  std::vector<HeritageHeroGroup> _groupList;
  std::vector<HeritageBonus> _bonusList;
  double _subRate = 0;
};
