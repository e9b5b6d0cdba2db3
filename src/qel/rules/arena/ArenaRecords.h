#pragma once

#include <optional>
#include <string>

#include "foundation/Value.h"

// A row of the ladder: the player's card, and how he stands there.
struct ArenaOppoRecord {
  static ArenaOppoRecord fromValue(const Value& row);
  // The card itself is the player's, and comes from `Players::describe`.
  Value addTo(Value card) const;

  std::string rid, nickName, headId, headFrameId, avatarId, clubName, declareText;
  int64_t rank = -1, combat = 0, worship = 0, level = 0, vipLevel = 0;
  // At rank 1: the seconds of earlier holds, and since when he holds it now.
  int64_t retainTimeSum = 0, lastRetainTime = 0;
};

// What a fight on the ladder leaves in its report.
struct ArenaFightRecord {
  struct Side {
    // {`rid`, `nickname`, `level`, `headImg`}
    Value player;
    int64_t combat = 0;
    // After the last course.
    std::optional<int64_t> hp;
    int64_t hpMax = 1;
    int64_t coursesWon = 0, rank = 0, rankRaise = 0;
    bool hasWon = false;
  };

  static ArenaFightRecord fromValue(const Value& report);
  Value toValue() const;
  const Side& getWinner() const { return attacker.hasWon ? attacker : defender; }

  Side attacker, defender;
};

// What readers made of a report, as one of them sees it.
struct ArenaReportMarks {
  static ArenaReportMarks fromValue(const Value& report);
  Value addTo(Value report) const;

  bool isRevenged = false, isLiked = false;
  int64_t likes = 0;
};
