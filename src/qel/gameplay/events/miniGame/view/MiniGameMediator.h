#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "qel/base/view/QelAreaViewMediator.h"

class ActivitySystem;
class BagSystem;
class ClubSystem;
class MiniGameSystem;
class StageSystem;

// The arcade: a card for each game, with its plays left or why it is closed.
class MiniGameMediator : public QelAreaViewMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;
  void resumeWithData(const Value& data) override;

 private:
  struct GameCard {
    // Why it can't be played; empty when it can.
    std::string lock;
    int64_t playsLeft = 0, best = 0;
    bool hasRedPoint = false;
    Callback<void()> enter;
    // Ids of what its runs can give.
    std::vector<std::string> items;
  };

  void showCards();
  void showCard(std::string_view name, const GameCard& card);
  void showStageGames();
  void enterStageGame(const std::string& pointId);
  GameCard describeEvent(std::string_view type, Callback<void()> enter) const;
  GameCard describeDeepSea() const;
  GameCard describeClubGame(std::string_view type, Callback<void()> enter) const;

  Inject<ActivitySystem> _activitySystem{this};
  Inject<BagSystem> _bagSystem{this};
  Inject<ClubSystem> _clubSystem{this};
  Inject<MiniGameSystem> _miniGameSystem{this};
  Inject<StageSystem> _stageSystem{this};
};
