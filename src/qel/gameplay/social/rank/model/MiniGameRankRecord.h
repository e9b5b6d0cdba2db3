/*
 * Reads the few fields of a mini-game row without the base's `synchronize`, so `getValue` stays 0
 * and `getHeadId` stays "0" unless a setter changes them. The two types at the end share this
 * reading and differ in type only.
 */
#pragma once

#include <string>

#include "foundation/Value.h"
#include "qel/gameplay/social/rank/model/BaseRankRecord.h"

// A row of a mini-game's board. The server's "value" is its score.
class MiniGameRankRecord : public BaseRankRecord {
 public:
  void synchronize(const Value& row) override {
    take(row["rank"], _rank);
    take(row["value"], _score);
    take(row["hightScore"], _hightScore);
    take(row["headImg"], _headImg);
    take(row["headFrame"], _headFrameId);
    take(row["nickname"], _nickName);
    take(row["rid"], _rid);
    take(row["level"], _level);
  }

  int64_t getScore() const { return _score; }
  int64_t getHightScore() const { return _hightScore; }
  const std::string& getHeadImg() const { return _headImg; }
  const std::string& getHeadFrame() const { return _headFrameId; }
  // Returns the base's member, so `setNickName` changes this name too.
  const std::string& getPlayerName() const { return _nickName; }

 private:
  int64_t _score = 0, _hightScore = 0;
  std::string _headImg;
};

class MiniGamePlaneRankRecord : public MiniGameRankRecord {};
class MiniGameJumpRankRecord : public MiniGameRankRecord {};
