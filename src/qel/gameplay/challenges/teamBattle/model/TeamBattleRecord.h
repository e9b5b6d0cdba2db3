#pragma once

#include <vector>

#include "foundation/Value.h"

// A friend or club mate who lends a hero.
class TeamBattleRecord {
 public:
  struct AssistHero {
    std::string heroId;
    int quality = 0;
    int64_t combat = 0;
    // The hero's data as `IconFactory::createHeroIcon` takes it.
    Value icon;
  };

  void synchronize(const Value& data, bool isFriend);

  const std::string& getRid() const { return _rid; }
  const std::string& getNickName() const { return _nickName; }
  int getLevel() const { return _level; }
  bool isFriend() const { return _isFriend; }
  const std::vector<AssistHero>& getAssistHeroes() const { return _assistHeroes; }

 private:
  std::string _rid, _nickName;
  int _level = 0;
  bool _isFriend = false;
  std::vector<AssistHero> _assistHeroes;
};
