#pragma once

#include <span>

#include "qel/gameplay/heroes/heritage/model/HeritageHall.h"

// The player's halls. They and their parts stay where they are for as long as he does, so screens may keep them.
class HeritageHallList : public Object {
 public:
  static constexpr size_t kHallsOfAPage = 4;

  HeritageHallList();
  // All of his `heritage`.
  void sync(const Value& data);

  const std::vector<HeritageHall>& getHallList() const { return _halls; }
  std::vector<std::span<const HeritageHall>> getPageList() const;
  // Throws for an unknown id.
  const HeritageHall& getHallById(std::string_view hallId) const;

 private:
  std::vector<HeritageHall> _halls;
};
