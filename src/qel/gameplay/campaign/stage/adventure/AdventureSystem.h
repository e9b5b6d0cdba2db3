#pragma once

#include "vosk/Actor.h"

class AdventureStage;
class StageService;
class StageSystem;

// The adventure: its box, and what the player can buy there. `StageSystem` starts the fights with its bosses.
class AdventureSystem : public Actor {
 public:
  using OnRewards = Callback<void(const Value& rewards)>;

  AdventureStage& getStage() const;
  bool hasAdventureTeam() const;
  // True if the player has come to a point whose first boss can be fought.
  bool isShowAdventureNewOpenAnim() const;
  // True if the box can be opened. Always false while the setting `closeAdventureStage` is on.
  bool isShowHomeAdventureBubble() const;

  void requestEnterAdventureStage();
  void requestLeaveAdventureStage();
  // Opens the box. If its first hour isn't over, `pay` must be true: the player then pays diamonds for the rest of that
  // hour.
  void requestAdventureBox(bool pay, OnRewards callback);
  void requestFastRewardData();
  void requestCallFriendsData();

  void syncLogin(std::string_view part, const Value& data) override;
  void syncDiff(std::string_view part, const Value& data) override;

 private:
  Inject<StageService> _service{this};
  Inject<StageSystem> _stageSystem{this};
};
