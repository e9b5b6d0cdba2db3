#pragma once

#include <string>

#include "foundation/Value.h"

// Who plays: name, level and what else the home screen tells of him.
class Player : public Object {
 public:
  // Takes the fields that are present.
  void synchronize(const Value& data);

  const std::string& getRid() const { return _rid; }
  const std::string& getNickname() const { return _nickname; }
  const std::string& getHeadImg() const { return _headImg; }
  int getLevel() const { return _level; }
  int64_t getExp() const { return _exp; }
  int getVipLevel() const { return _vipLevel; }

 private:
  std::string _rid, _nickname, _headImg;
  int _level = 1, _vipLevel = 0;
  int64_t _exp = 0;
};
