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

// The screen of the arcade: a card for each game, with the plays that are left or the reason why it is closed.
class MiniGameMediator : public QelAreaViewMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;
  void resumeWithData(const Value& data) override;

 private:
  struct GameCard {
    // Why the game can't be played; "" if it can.
    std::string lock;
    int64_t playsLeft = 0, best = 0;
    bool hasRedPoint = false;
    Callback<void()> enter;
    // The ids of the items that the game's runs can give.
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
