#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "foundation/Value.h"
#include "vosk/Injectable.h"

class Hero;
class Player;

// The heroes that the player owns. Each is also known by his id to the `RemoteObjectRegistry`.
class HeroList : public Injectable {
 public:
  using Heroes = std::map<std::string, Ref<Hero>, std::less<>>;

  HeroList();
  ~HeroList() override;
  // `changed` is the part of a diff or of the deletions, `all` the whole records afterwards; both by hero id.
  void synchronize(const Value& changed, const Value& all);
  void diffDel(const Value& deleted, const Value& all);
  // Hero id to rank.
  void syncHeroRank(const Value& heroesRank);

  const Heroes& getHeros() const { return _heroes; }
  // By id.
  std::vector<std::string> getOwnHeroIds() const;
  std::vector<std::string> getHeroIdsByType(std::string_view heroType) const;
  // Null for one that he doesn't own.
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
