#pragma once

#include <map>
#include <string>
#include <vector>

#include "foundation/Value.h"

// The picks of a ladder match: a pool of "RTPKHeroBase" ids, who has taken which, and whose turn it is.
class LadderBanpick : public Object {
 public:
  using Heroes = std::vector<std::string>;

  LadderBanpick(const Value& heroes, std::string turn);

  const Heroes& getHeroes() const { return _pool; }
  // A rid; empty after the last pick.
  const std::string& getPickTurn() const { return _turn; }
  void setPickTurn(std::string rid) { _turn = std::move(rid); }

  // A hero who is taken already stays where he is.
  void pickHero(const std::string& rid, const std::string& heroId);
  // Rid to hero ids, in place of all that is known.
  void setPicks(const Value& picks);
  // By rid, in the order of picking.
  const std::map<std::string, Heroes>& getPickHeroes() const { return _picks; }
  Heroes getPicksOf(const std::string& rid) const;
  // Empty while he is free.
  std::string findPicker(const std::string& heroId) const;
  // Any hero who is free; empty when none is.
  std::string rollHero() const;

 private:
  Heroes _pool;
  std::map<std::string, Heroes> _picks;
  std::string _turn;
};
