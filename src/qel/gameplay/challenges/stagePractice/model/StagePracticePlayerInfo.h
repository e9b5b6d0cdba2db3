#pragma once

#include "foundation/Value.h"

// The fastest player of a practice point.
class StagePracticePlayerInfo {
 public:
  // Takes {`avatar`, `nickname`, `value`: the time}.
  void sync(const Value& data) {
    if (data["avatar"]) _headImg = data["avatar"].asText();
    if (data["nickname"]) _name = data["nickname"].asText();
    _time = data["value"].asInt(_time);
    _isFirstPass = true;
  }

  bool hasInfo() const { return !_headImg.empty(); }
  const std::string& getHeadImg() const { return _headImg; }
  const std::string& getName() const { return _name; }
  // Returns the player's time in milliseconds.
  int64_t getTime() const { return _time; }
  bool getIsFirstPass() const { return _isFirstPass; }

 private:
  std::string _headImg, _name;
  int64_t _time = 0;
  bool _isFirstPass = false;
};
