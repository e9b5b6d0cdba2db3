#pragma once

#include "qel/gameplay/heroes/heritage/model/HeritageHallSkill.h"
#include "qel/gameplay/heroes/heritage/model/HeritageSlot.h"

// A hall: its slots, the value that their forms give it, and its skill.
class HeritageHall {
 public:
  explicit HeritageHall(std::string_view id);
  // All that the player has of it.
  void sync(const Value& data);

  const std::string& getId() const { return _id; }
  // False for one that nobody can have yet.
  bool getIsOpen() const { return _config["IsOpen"].isOn(); }
  HeritageHallState getStatus() const { return _status; }
  int getUnlockLevel() const { return _config["UnlockLevel"].asInt32(); }
  std::string getHallName() const { return Strings::get(_config["Name"].text()); }
  // The id of its school, and the key of its description.
  std::string_view getHallSchoolName() const { return _config["School"].text(); }
  std::string_view getHallDesc() const { return _config["Desc"].text(); }

  const std::vector<HeritageSlot>& getSlotList() const { return _slotList; }
  const HeritageSlot* getSlotById(std::string_view slotId) const;
  const HeritageHallSkill& getSkill() const { return _skill; }
  int64_t getTotalValue() const { return _totalValue; }
  // Of the placed forms, with their slots' bonuses.
  const AttrSum& getAttributes() const { return _attributes; }
  // The heroes who carry one of its skill's flags, owned or not.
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
