#pragma once

#include "vosk/Injectable.h"

class RecruitSystem;
class SystemKeeper;

// The draws of signets. This is a part of `RecruitSystem`, which has the pools.
class SignetDrawSystem : public Injectable {
 public:
  explicit SignetDrawSystem(RecruitSystem& recruitSystem) : _recruitSystem(recruitSystem) {}

  bool getSignetDrawIsOpen() const;
  // True if signets can be drawn, and a draw is free.
  bool hasRedPoint() const;
  // Draws signets. EVT_SIGNET_RECRUIT_SUCC or EVT_RECRUIT_FAIL follows.
  void requestSignetDraw(std::string_view recruitId);

 private:
  RecruitSystem& _recruitSystem;
  Inject<SystemKeeper> _systemKeeper{this};
};
