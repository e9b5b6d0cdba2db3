#pragma once

#include <string>

#include "qel/gameplay/shared/boards/RankListMediator.h"
#include "qel/gameplay/shared/boards/RankListWidget.h"

class ActivitySystem;
class MiniGameSystem;

class MiniGameRank;

// The popup with a game's leaderboard. Takes {`type`, `evn`, `activityId`}. Its button "?" shows the rewards for each
// place.
class MiniGameRankMediator : public RankListMediator {
 protected:
  RankBoards makeContent(const Value& data) override;

  Inject<ActivitySystem> _activitySystem{this};

 private:
  MiniGameRank& getRank() const;
  void requestPage(int64_t first, int64_t last, RankBoard::Deliver deliver);
  void showRankRewards();

  Inject<MiniGameSystem> _miniGameSystem{this};
  std::string _gameType, _activityId;
  bool _isOfClub = false;
};

class DeepSeaRankMediator : public MiniGameRankMediator {
 protected:
  RankBoards makeContent(const Value& data) override;
};
