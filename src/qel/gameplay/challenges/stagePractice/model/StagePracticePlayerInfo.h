#pragma once

#include "foundation/Value.h"

// The player who is shown with a practice point: its fastest.
class StagePracticePlayerInfo {
 public:
  // {`avatar`, `nickname`, `value`}
  void sync(const Value& data) {
    if (data["avatar"]) _headImg = data["avatar"].asText();
    if (data["nickname"]) _name = data["nickname"].asText();
    _time = data["value"].asInt(_time);
    _isFirstPass = true;
  }

  bool hasInfo() const { return !_headImg.empty(); }
  const std::string& getHeadImg() const { return _headImg; }
  const std::string& getName() const { return _name; }
  // Milliseconds.
  int64_t getTime() const { return _time; }
  bool getIsFirstPass() const { return _isFirstPass; }

 private:
  std::string _headImg, _name;
  int64_t _time = 0;
  bool _isFirstPass = false;
};
