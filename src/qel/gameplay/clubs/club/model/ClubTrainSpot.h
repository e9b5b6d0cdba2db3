#pragma once

#include <optional>
#include <string>
#include <vector>

#include "foundation/Value.h"

// Whether the player can boost another member's heroes, which gives them some minutes of training at once: the player
// has no boosts left, the member can't get more today, no hero can gain more, or yes.
enum class AddSpeedType { kNoTimes = 1, kNoReceiveTime = 2, kNoBoostHero = 3, kNormal = 4 };

// A place where a hero trains, from the table "ClubTrainSpot", with the hero who trains there.
struct ClubTrainSpot {
  struct Trainee {
    std::string heroId;
    int quality, level;
    int64_t exp, lvUpExp;
  };

  // Returns the open spots from the server's `trainingHeroes`, sorted by their order. Spots that the table doesn't know
  // are left out.
  static std::vector<ClubTrainSpot> readAll(const Value& trainingHeroes);

  std::string id;
  int order = 0;
  std::optional<Trainee> briefInfo;
  bool canAddExp = false;
};

// A member of the club whose heroes the player may boost.
struct ClubTrainMember {
  // Reads the fields that the entry has, and keeps the others.
  void synchronize(const Value& entry);
  int getReceivesLeft() const;

  std::string rid, nickname, headImg, headFrame;
  int level = 0, receiveBoostTimes = 0;
  bool canBoost = false, bStar = false;
  std::vector<ClubTrainSpot> trainingHeroes;
};
