#pragma once

#include "vosk/Actor.h"

class AdventureStage;
class StageService;
class StageSystem;

// The adventure: its box, and what the player can buy there. Its bosses are fought as the other stages' points are.
class AdventureSystem : public Actor {
 public:
  using OnRewards = Callback<void(const Value& rewards)>;

  AdventureStage& getStage() const;
  bool hasAdventureTeam() const;
  // A point that he hasn't tried can be fought; the box opens.
  bool isShowAdventureNewOpenAnim() const;
  bool isShowHomeAdventureBubble() const;

  void requestEnterAdventureStage();
  void requestLeaveAdventureStage();
  // With `pay` it is filled up first, if it can't be opened yet.
  void requestAdventureBox(bool pay, OnRewards callback);
  void requestFastRewardData();
  void requestCallFriendsData();

  void syncLogin(std::string_view part, const Value& data) override;
  void syncDiff(std::string_view part, const Value& data) override;

 private:
  Inject<StageService> _service{this};
  Inject<StageSystem> _stageSystem{this};
};
