#pragma once

#include <span>

#include "qel/gameplay/heroes/heritage/model/HeritageHall.h"

// The player's heritage halls. The halls and their parts live as long as the player, so screens may keep pointers to
// them.
class HeritageHallList : public Object {
 public:
  static constexpr size_t kHallsOfAPage = 4;

  HeritageHallList();
  // Takes over the player's whole `heritage`.
  void sync(const Value& data);

  const std::vector<HeritageHall>& getHallList() const { return _halls; }
  std::vector<std::span<const HeritageHall>> getPageList() const;
  // Throws for an unknown id.
  const HeritageHall& getHallById(std::string_view hallId) const;

 private:
  std::vector<HeritageHall> _halls;
};
