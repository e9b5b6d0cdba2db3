#pragma once

#include <optional>
#include <string>
#include <vector>

#include "foundation/Value.h"

// The verdict on a boost.
enum class AddSpeedType { kNoTimes = 1, kNoReceiveTime = 2, kNoBoostHero = 3, kNormal = 4 };

// Where a hero trains: a row of "ClubTrainSpot", and who is there.
struct ClubTrainSpot {
  struct Trainee {
    std::string heroId;
    int quality, level;
    int64_t exp, lvUpExp;
  };

  // The open spots of a `trainingHeroes`, by their order; one without a row is left out.
  static std::vector<ClubTrainSpot> readAll(const Value& trainingHeroes);

  std::string id;
  int order = 0;
  std::optional<Trainee> briefInfo;
  bool canAddExp = false;
};

// A member whose heroes the player may boost.
struct ClubTrainMember {
  // Takes what the entry has.
  void synchronize(const Value& entry);
  int getReceivesLeft() const;

  std::string rid, nickname, headImg, headFrame;
  int level = 0, receiveBoostTimes = 0;
  bool canBoost = false, bStar = false;
  std::vector<ClubTrainSpot> trainingHeroes;
};
