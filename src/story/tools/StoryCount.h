#pragma once

#include <map>

#include "story/script/StoryScript.h"

namespace story {

// Numbers about a story, to compare them with its plan.
struct StoryCount {
  explicit StoryCount(const StoryScript& script);
  std::string describe() const;

  // Steps of the top level. A group or a branch counts as one.
  size_t steps = 0;
  // Steps with a node, in all groups and arms.
  size_t acts = 0;
  // Each `speak`, except questions and phone chats.
  size_t lines = 0;
  size_t questions = 0, nodes = 0, textKeys = 0;
  std::map<std::string, size_t> linesBySpeaker;
  // The speakers in their order: "N" for the narrator, otherwise the speaker and the side, such as "H001 L".
  std::vector<std::string> lineOrder;
};

}  // namespace story
