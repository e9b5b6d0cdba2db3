#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "foundation/Value.h"
#include "vosk/Injectable.h"

class Hero;
class Player;

// The heroes that the player owns. `RemoteObjectRegistry` finds each of them by the hero's id, too.
class HeroList : public Injectable {
 public:
  using Heroes = std::map<std::string, Ref<Hero>, std::less<>>;

  HeroList();
  ~HeroList() override;
  // `changed` and `deleted` are what the server tells of, and `all` has the whole records afterwards. Each maps hero
  // ids to data.
  void synchronize(const Value& changed, const Value& all);
  void diffDel(const Value& deleted, const Value& all);
  // Sets the heroes' ranks, by hero id.
  void syncHeroRank(const Value& heroesRank);

  const Heroes& getHeros() const { return _heroes; }
  // Returns the ids in alphabetical order.
  std::vector<std::string> getOwnHeroIds() const;
  std::vector<std::string> getHeroIdsByType(std::string_view heroType) const;
  // Returns null for a hero that the player doesn't own.
  Hero* getHeroById(std::string_view heroId) const;
  int getHeroCount() const { return static_cast<int>(_heroes.size()); }
  bool hasHero(std::string_view heroId) const { return _heroes.contains(heroId); }

 private:
  Hero* findOrMake(const std::string& heroId);
  void dropThoseMissingIn(const Value& all);

  Inject<Player> _player{this};
  Heroes _heroes;
  std::set<std::string> _unknownIds;
};
