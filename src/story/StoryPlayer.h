#pragma once

#include <string>
#include <string_view>

#include "foundation/Ref.h"

namespace story {

// What stories know about the player: the name, and a mark for each story that was triggered, and for each guide and
// step of a guide that is done. This base class serves before the login, when there is no name, and marks aren't kept.
class StoryPlayer : public Object {
 public:
  enum class Mark { kStorySeen, kGuideDone };

  virtual std::string getNickName() const { return {}; }
  virtual bool hasMark(Mark, std::string_view /*name*/) const { return false; }
  virtual void setMark(Mark, std::string_view /*name*/) {}
};

}  // namespace story
