#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "foundation/Value.h"

// A place for one student in the study group.
class HeroStudySlot {
 public:
  explicit HeroStudySlot(int index) : _index(index) {}
  // Takes over {`heroId`, `coolTime`}, each of which may be missing.
  void synchronize(const Value& data);

  int getIndex() const { return _index; }
  const std::string& getHeroId() const { return _heroId; }
  bool isOccupied() const { return !_heroId.empty(); }
  // The time at which the slot can be used again, in milliseconds of the server's clock.
  int64_t getCoolTime() const { return _coolTime; }

 private:
  int _index;
  std::string _heroId;
  int64_t _coolTime = 0;
};

// The study group: the elites, who are the player's best heroes, the quality and level that they lend to the students,
// and the students' slots. Slots count from 1 and are never removed.
class HeroStudyGroup {
 public:
  void synchronize(const Value& data);

  int getQuality() const { return _quality; }
  int getLevel() const { return _level; }
  int getBuyTimes() const { return _buyTimes; }
  const std::vector<std::string>& getElites() const { return _elites; }
  const std::map<int, HeroStudySlot>& getSlotList() const { return _slotList; }
  // Returns null if there is no such slot.
  const HeroStudySlot* getSlotByIndex(int index) const;
  std::optional<int> getSlotIndexByHeroId(std::string_view heroId) const;

 private:
  int _quality = 0, _level = 0, _buyTimes = 0;
  std::vector<std::string> _elites;
  std::map<int, HeroStudySlot> _slotList;
};
