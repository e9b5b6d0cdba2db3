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
  // Returns the rid of the player whose turn it is, or "" after the last pick.
  const std::string& getPickTurn() const { return _turn; }
  void setPickTurn(std::string rid) { _turn = std::move(rid); }

  // Adds the hero to the player's picks. Does nothing if the hero is taken or not in the pool.
  void pickHero(const std::string& rid, const std::string& heroId);
  // Replaces all picks by `picks`, which holds a list of hero ids for each rid.
  void setPicks(const Value& picks);
  // Returns the picked heroes by the players' rids, in the order of picking.
  const std::map<std::string, Heroes>& getPickHeroes() const { return _picks; }
  Heroes getPicksOf(const std::string& rid) const;
  // Returns the rid of the player who has picked the hero, or "" if the hero is free.
  std::string findPicker(const std::string& heroId) const;
  // Returns a random free hero, or "" if there is none.
  std::string rollHero() const;

 private:
  Heroes _pool;
  std::map<std::string, Heroes> _picks;
  std::string _turn;
};
