#pragma once

#include "vosk/Injectable.h"

class RecruitSystem;
class SystemKeeper;

// The draw of signets; a part of `RecruitSystem`, which holds its pools.
class SignetDrawSystem : public Injectable {
 public:
  explicit SignetDrawSystem(RecruitSystem& recruitSystem) : _recruitSystem(recruitSystem) {}

  bool getSignetDrawIsOpen() const;
  // It is open, and a draw is free.
  bool hasRedPoint() const;
  // Tells by EVT_SIGNET_RECRUIT_SUCC or EVT_RECRUIT_FAIL.
  void requestSignetDraw(std::string_view recruitId);

 private:
  RecruitSystem& _recruitSystem;
  Inject<SystemKeeper> _systemKeeper{this};
};
