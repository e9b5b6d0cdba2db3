#pragma once

#include "qel/gameplay/player/playerInfo/model/PlayerInfoRecords.h"

// What one player's card shows, as the server tells it for the place where the card is opened.
class PlayerShowInfo : public Object {
 public:
  virtual void sync(const Value& data);

  const PlayerInfoBasicRecord& getBasicInfo() const { return _basicInfo; }
  const PlayerInfoTeamRecord& getTeam() const { return _team; }
  // Kind of rank to rank: "ARENA", "COMBAT" and so on.
  const Value& getRankInfo() const { return _rankInfo; }
  // What only one kind of play tells.
  const Value& getGameInfo() const { return _gameInfo; }

 protected:
  PlayerInfoBasicRecord _basicInfo;
  PlayerInfoTeamRecord _team;

 private:
  Value _rankInfo, _gameInfo;
};

using PlayerShowCommonInfo = PlayerShowInfo;
using PlayerShowClubArenaInfo = PlayerShowInfo;

// Has several teams, and begins with less energy the better its first one strikes first.
class PlayerShowArenaInfo : public PlayerShowInfo {
 public:
  void sync(const Value& data) override;
};

// {`displayer`, `teamInfo`}
class PlayerShowPeakBattleInfo : public PlayerShowInfo {
 public:
  void sync(const Value& data) override;
};
