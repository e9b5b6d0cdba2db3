#pragma once

#include <map>
#include <string>
#include <vector>

#include "qel/rules/heroes/ShownHero.h"
#include "qel/rules/heroes/TeamRecord.h"

// What a player's effects add to their energy in battles: `base` to the energy with which they begin, in thousandths of
// a point, and `speedRate`, as a fraction, to the speed at which it grows. Either may be `Value()`.
struct EnergyInfo {
  Value base, speedRate;
};

class PlayerInfoBasicRecord {
 public:
  void sync(const Value& data);

  const std::string& getRid() const { return _rid; }
  const std::string& getNickName() const { return _nickName; }
  const std::string& getHeadId() const { return _headId; }
  const std::string& getHeadFrame() const { return _headFrame; }
  const std::string& getClubName() const { return _clubName; }
  const std::string& getSlogan() const { return _slogan; }
  int getLevel() const { return _level; }
  int getVipLevel() const { return _vipLevel; }
  int64_t getCombat() const { return _combat; }
  bool isComputer() const { return _isComputer; }
  const EnergyInfo& getEnergyInfo() const { return _energyInfo; }
  void lowerEnergyBase(int64_t amount);

 private:
  std::string _rid, _nickName, _headId, _headFrame, _clubName, _slogan;
  int _level = 0, _vipLevel = 0;
  int64_t _combat = 0;
  bool _isComputer = false;
  EnergyInfo _energyInfo;
};

// A hero as other players see them.
class PlayerInfoHero {
 public:
  explicit PlayerInfoHero(const Value& row) : _hero(ShownHero::fromRow(row)) {}

  const std::string& getHeroId() const { return _hero.id; }
  int getLevel() const { return _hero.level; }
  int getStar() const { return _hero.star; }
  int getQuality() const { return _hero.quality; }
  int getPage() const { return _hero.page; }
  const Value& getSouls() const { return _hero.souls; }
  bool getInnerAttrFull() const { return _hero.hasFullInnerAttrs; }
  const std::string& getModelId() const { return _hero.modelId; }

 private:
  ShownHero _hero;
};

// A team: which hero stands where, in one or more waves.
class PlayerInfoTeam {
 public:
  explicit PlayerInfoTeam(const Value& data) : _team(TeamRecord::fromValue(data)), _combat(data["combat"].asInt()) {}

  int64_t getCombat() const { return _combat; }
  // Returns the id of the hero at a position from 1 to 9 and in a wave from 1, or "" if nobody stands there.
  std::string getMemberHeroId(int position, int wave = 1) const {
    return _team.getWave(static_cast<size_t>(wave - 1))[std::to_string(position)].asText();
  }

 private:
  TeamRecord _team;
  int64_t _combat;
};

// A player's teams and the heroes in them.
class PlayerInfoTeamRecord {
 public:
  // Takes {`team` or `teams`, `heroes`}, each if it is there.
  void sync(const Value& data);

  // Returns the first team, or null if the server has sent none.
  const PlayerInfoTeam* getTeam() const { return getTeamByPos(0); }
  const PlayerInfoTeam* getTeamByPos(size_t index) const { return index < _teams.size() ? &_teams[index] : nullptr; }
  size_t getTeamCount() const { return _teams.size(); }
  const PlayerInfoHero* getMemberHero(int position, size_t team = 0) const;

  const std::map<std::string, PlayerInfoHero>& getHeros() const { return _heroes; }
  const PlayerInfoHero* getHeroDataById(const std::string& heroId) const;
  int64_t getTeamFirstHand() const { return getTeamFirstHandByPos(0); }
  int64_t getTeamFirstHandByPos(size_t index) const { return index < _firstHands.size() ? _firstHands[index] : 0; }

 private:
  std::vector<PlayerInfoTeam> _teams;
  std::vector<int64_t> _firstHands;
  std::map<std::string, PlayerInfoHero> _heroes;
};
