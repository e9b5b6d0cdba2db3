#pragma once

#include <string>
#include <vector>

#include "foundation/Ref.h"
#include "foundation/Value.h"
#include "qel/gameplay/contests/pageant/model/BeautyPageantRound.h"

// A week's contest. Its states follow from the rounds' times and the server's clock.
class BeautyPageantSeason : public Object {
 public:
  static constexpr int kDailyRewardTaken = 2;

  void synchronize(const Value& data);

  const std::string& getCrossId() const { return _crossId; }
  bool isCross() const;
  bool isSingle() const { return !isCross(); }
  int64_t getSeasonIndex() const { return _index; }
  int64_t getStartTime() const { return _startTime; }
  int64_t getEndTime() const { return _endTime; }
  int64_t getFirstVoteTime() const { return _rounds.front().getTimes().vote; }
  BeautyPageantSeasonState getCurrentState() const;

  int getDailyReward() const { return _dailyReward; }
  bool canGetPreDailyReward() const;
  bool hasFreeRoses() const { return _hasFreeRoses; }

  // Returns the rounds in the order of the bracket, the final last.
  std::vector<std::string> getContestRoundIds() const;
  const BeautyPageantRound* getContestRound(std::string_view roundId) const;
  BeautyPageantPKState getContestRoundPKState(std::string_view roundId) const;
  // Returns the first round that isn't over, or the final if all are over.
  const BeautyPageantRound& getCurrentRound() const;
  const std::string& getCurrentRoundId() const { return getCurrentRound().getId(); }
  const std::string& getLastRoundId() const { return _rounds.back().getId(); }
  // Returns the seconds until the round's next state, or a negative number if there is none.
  int64_t getCurrentRoundCountdown() const;
  bool isContestFinish() const { return getContestRoundPKState(getLastRoundId()) == BeautyPageantPKState::kOver; }
  bool isContestCanVote() const { return getContestRoundPKState(getCurrentRoundId()) == BeautyPageantPKState::kVote; }

  int getFansRankType(int category = BeautyPageantRankCategory::kPerson) const;
  bool hasRedPointByScoreReward() const { return getCurrentRound().hasScoreReward(); }

 private:
  std::string _crossId;
  int64_t _index = 0, _startTime = 0, _endTime = 0;
  int _dailyReward = 0;
  bool _hasFreeRoses = false;
  // There is always at least one round.
  std::vector<BeautyPageantRound> _rounds{1};
};
