#pragma once

#include "qel/gameplay/heroes/heritage/model/HeritageHallSkill.h"
#include "qel/gameplay/heroes/heritage/model/HeritageSlot.h"

// A heritage hall: its slots, each with one of a hero's forms; its value, which these forms give it; and its skill.
class HeritageHall {
 public:
  explicit HeritageHall(std::string_view id);
  // Takes over all that the player's data hold of the hall.
  void sync(const Value& data);

  const std::string& getId() const { return _id; }
  // False for a hall that isn't in the game yet, so that no player can unlock it.
  bool getIsOpen() const { return _config["IsOpen"].isOn(); }
  HeritageHallState getStatus() const { return _status; }
  int getUnlockLevel() const { return _config["UnlockLevel"].asInt32(); }
  std::string getHallName() const { return Strings::get(_config["Name"].text()); }
  // The id of the hall's school.
  std::string_view getHallSchoolName() const { return _config["School"].text(); }
  // The key of the hall's description.
  std::string_view getHallDesc() const { return _config["Desc"].text(); }

  const std::vector<HeritageSlot>& getSlotList() const { return _slotList; }
  const HeritageSlot* getSlotById(std::string_view slotId) const;
  const HeritageHallSkill& getSkill() const { return _skill; }
  int64_t getTotalValue() const { return _totalValue; }
  // What the placed forms give, with the bonuses of their slots.
  const AttrSum& getAttributes() const { return _attributes; }
  // Returns all heroes who carry a flag of the hall's skill, owned or not.
  std::vector<std::string> getHeroList() const;

 private:
  std::string _id;
  Value _config;
  HeritageHallState _status = HeritageHallState::kLock;
  std::vector<HeritageSlot> _slotList;
  HeritageHallSkill _skill;
  int64_t _totalValue = 0;
  AttrSum _attributes;
};
