#pragma once

#include <map>

#include "story/script/StoryScript.h"

namespace story {

// The measures of a story, to compare with its plan.
struct StoryCount {
  explicit StoryCount(const StoryScript& script);
  std::string describe() const;

  // Of the top level: a group or a branch is one.
  size_t steps = 0;
  // Verbs on nodes, in all groups and arms.
  size_t acts = 0;
  // Each `speak` but those of questions and phones.
  size_t lines = 0;
  size_t questions = 0, nodes = 0, textKeys = 0;
  std::map<std::string, size_t> linesBySpeaker;
  // "N" for the narrator, else the speaker and his side: "H001 L".
  std::vector<std::string> lineOrder;
};

}  // namespace story
