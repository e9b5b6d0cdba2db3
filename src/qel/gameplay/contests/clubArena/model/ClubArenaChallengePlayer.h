#pragma once

#include <array>
#include <string>

#include "foundation/Value.h"

// A player as the club arena shows them: a rival, or a row of a rank list.
class ClubArenaChallengePlayer {
 public:
  // Returns the name to show. The stored name of a computer player only holds a number.
  static std::string describeName(std::string_view nickname, std::string_view rid);

  // Takes over the data. Fields that are missing stay as they were.
  void sync(const Value& data);

  const std::string& getRid() const { return _rid; }
  std::string getNickName() const { return describeName(_nickName, _rid); }
  const std::string& getHeadId() const { return _headId; }
  const std::string& getHeadFrameId() const { return _headFrameId; }
  const std::string& getAvatarId() const { return _avatarId; }
  int getLevel() const { return _level; }
  int getVipLevel() const { return _vipLevel; }
  const std::string& getClubId() const { return _clubId; }
  const std::string& getClubName() const { return _clubName; }
  // The id of the player's server, or "" for the server of this game's player.
  const std::string& getSecId() const { return _secId; }

  // The player's rank. Below 1 they have none.
  int64_t getRank() const { return _rank; }
  // The places gained since the morning, or a negative number of places lost.
  int64_t getChange() const { return _change; }
  // The days for which the player has held the first place.
  int64_t getRetainsDay() const { return _retainsDay; }
  // The combat value of the player's team in the theme.
  int64_t getCombat() const { return _combat; }
  // The hero who stands for the player's team, or "" if none is known.
  const std::string& getFirstHeroId() const { return _firstHeroId; }

 private:
  std::string _rid, _nickName, _headId, _headFrameId, _avatarId, _clubId, _clubName, _secId, _firstHeroId;
  int _level = 0, _vipLevel = 0;
  int64_t _rank = 0, _change = 0, _retainsDay = 0, _combat = 0;
};

// The three rivals of a theme.
class ClubArenaChallengePlayerList {
 public:
  // If there are fewer than three, the other rivals stay as they were.
  void sync(const Value& rivals);
  const std::array<ClubArenaChallengePlayer, 3>& getList() const { return _list; }

 private:
  std::array<ClubArenaChallengePlayer, 3> _list;
};
