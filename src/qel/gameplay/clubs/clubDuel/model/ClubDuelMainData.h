#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"

// The member of a club who has scored the most in the present match. If there is none, the head id is "".
class ClubDuelStar {
 public:
  explicit ClubDuelStar(const Value& row = {})
      : _headId(row["headImg"].asText()),
        _nickName(row["nickname"].asText()),
        _headFrame(row["headFrame"].asText()),
        _level(row["level"].asInt32()) {}

  const std::string& getHeadId() const { return _headId; }
  const std::string& getNickName() const { return _nickName; }
  const std::string& getHeadFrame() const { return _headFrame; }
  int getLevel() const { return _level; }

 private:
  std::string _headId, _nickName, _headFrame;
  int _level;
};

class ClubDuelClubInfo {
 public:
  explicit ClubDuelClubInfo(Value card = {}) : _card(std::move(card)) {}

  std::string getClubName() const { return _card["clubName"].asText(); }
  std::string getSecId() const { return _card["secId"].asText(); }
  std::string getServerName() const { return _card["serverName"].asText(); }
  std::string getClubIcon() const { return _card["headImg"].asText(); }
  // Returns the club's row, with which "ClubInfoTipView" can be opened.
  const Value& getCard() const { return _card; }

 private:
  Value _card;
};

// The present match of the duel: the one that is running, otherwise the next one, or the last one if all are over.
class ClubDuelMainData {
 public:
  explicit ClubDuelMainData(const Value& data = {});

  // The id of a record of "ClubRankPk".
  const std::string& getRoundId() const { return _roundId; }
  int64_t getStartTime() const { return _startTime; }
  int64_t getEndTime() const { return _endTime; }
  // Returns the ids of both clubs, the player's own first. A rival that was dissolved is missing.
  std::vector<std::string> getClubIds() const;

  // Return empty data or 0 if the club isn't in the duel.
  const ClubDuelStar& getClubStarById(std::string_view clubId) const { return find(clubId).star; }
  const ClubDuelClubInfo& getClubInfoById(std::string_view clubId) const { return find(clubId).info; }
  int64_t getRoundTotalScoreById(std::string_view clubId) const { return find(clubId).score; }
  int64_t getClubPointById(std::string_view clubId) const { return find(clubId).points; }

 private:
  struct Side {
    std::string clubId;
    ClubDuelClubInfo info{Value()};
    ClubDuelStar star{Value()};
    int64_t score = 0, points = 0;
  };
  const Side& find(std::string_view clubId) const;

  std::string _roundId;
  int64_t _startTime, _endTime;
  std::vector<Side> _sides;
};
