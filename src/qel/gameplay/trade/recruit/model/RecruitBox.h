#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "foundation/Value.h"

enum class RecruitBoxState { kCannotReceive = -1, kCanReceive = 0, kHasReceived = 1 };

// A box with a reward. It can be opened after a number of draws.
struct RecruitBox {
  // The draws that the box needs.
  int64_t times = 0;
  std::string rewardId;
  RecruitBoxState state = RecruitBoxState::kCannotReceive;
  // The position among the boxes, counting from 1.
  size_t index = 0;

  Value toValue() const {
    return Value::map({{"times", times}, {"rewardId", rewardId}, {"state", state}, {"index", index}});
  }
};

using RecruitBoxes = std::vector<RecruitBox>;

// Makes boxes ready that `draws` draws are enough for. Boxes that were opened stay so, unless all boxes start over:
// with `startsOver`, or if `draws` is 0.
inline void reachRecruitBoxes(RecruitBoxes& boxes, int64_t draws, bool startsOver) {
  for (RecruitBox& box : boxes) {
    if (draws <= 0 || startsOver) box.state = RecruitBoxState::kCannotReceive;
    if (box.state == RecruitBoxState::kCannotReceive && box.times <= draws) box.state = RecruitBoxState::kCanReceive;
  }
}

inline bool hasReadyRecruitBox(const RecruitBoxes& boxes) {
  return std::ranges::count(boxes, RecruitBoxState::kCanReceive, &RecruitBox::state) > 0;
}
