#pragma once

#include "qel/gameplay/player/playerInfo/model/PlayerInfoRecords.h"

// What a player's card shows. The place from which the card is opened decides what the server tells.
class PlayerShowInfo : public Object {
 public:
  virtual void sync(const Value& data);

  const PlayerInfoBasicRecord& getBasicInfo() const { return _basicInfo; }
  const PlayerInfoTeamRecord& getTeam() const { return _team; }
  // Returns the player's ranks, by kind: "ARENA", "COMBAT" and so on.
  const Value& getRankInfo() const { return _rankInfo; }
  // Returns what only one mode tells, such as victories in the arena.
  const Value& getGameInfo() const { return _gameInfo; }

 protected:
  PlayerInfoBasicRecord _basicInfo;
  PlayerInfoTeamRecord _team;

 private:
  Value _rankInfo, _gameInfo;
};

using PlayerShowCommonInfo = PlayerShowInfo;
using PlayerShowClubArenaInfo = PlayerShowInfo;

// A rival in the arena, who has several teams. The energy with which they begin is shown without what the attribute
// "First hand" of the first team adds to it.
class PlayerShowArenaInfo : public PlayerShowInfo {
 public:
  void sync(const Value& data) override;
};

// A rival in the peak battle. The server sends them as {`displayer`, `teamInfo`}.
class PlayerShowPeakBattleInfo : public PlayerShowInfo {
 public:
  void sync(const Value& data) override;
};
