#pragma once

#include "qel/gameplay/heroes/heritage/model/HeritageBonus.h"
#include "qel/gameplay/heroes/heritage/model/HeritageHeroGroup.h"

// A place in a heritage hall. It belongs to one hero, and holds one of the hero's forms at a time.
class HeritageSlot {
 public:
  explicit HeritageSlot(std::string_view id);
  // Takes over all that the player's data hold of the slot.
  void sync(const Value& data);

  const std::string& getId() const { return _id; }
  const Value& getConfig() const { return _config; }
  // The id of the slot's hero in "HeroBase", or "" if the slot has none yet.
  std::string_view getOwnerId() const { return _config["HeroId"].text(); }
  std::string getOwnerName() const;

  // The id of the placed form, or "" if there is none.
  const std::string& getCurHeroId() const { return _curHeroId; }
  // The placed form, or null if there is none.
  const HeritageHero* getCurHero() const { return getHeroById(_curHeroId); }
  const HeritageHero* getHeroById(std::string_view heroId) const;
  const std::vector<HeritageHeroGroup>& getGroupList() const { return _groupList; }
  const HeritageHeroGroup* getGroupById(std::string_view groupId) const;

  const std::vector<HeritageBonus>& getBonusList() const { return _bonusList; }
  // The share that the slot's bonuses add to what the placed form gives.
  double getSubRate() const { return _subRate; }

 private:
  std::string _id, _curHeroId;
  Value _config;
  std::vector<HeritageHeroGroup> _groupList;
  std::vector<HeritageBonus> _bonusList;
  double _subRate = 0;
};
