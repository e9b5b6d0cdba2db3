#pragma once

#include <optional>
#include <string>
#include <vector>

#include "foundation/Value.h"

namespace story {

// A question to the game, such as `not getVar artifactUnlocked` or `getCurViewName = homeView`.
struct Condition {
  std::string query;
  Value arguments;
  std::optional<std::string> equals;
  bool isNegated = false;
};

// A step of a story: a verb with its node, or a group of steps. Groups are "sequential", "concurrent", "while_do", and
// "branch", whose steps are the arms of an `if`.
struct Step {
  std::string verb, node;
  Value args;
  std::optional<Condition> condition;
  std::vector<Step> steps;
  int line = 0;

  // Visits this step, then all steps inside it.
  template <class Visitor>
  void visit(Visitor&& visitor) const {
    visitor(*this);
    for (const Step& step : steps) step.visit(visitor);
  }
};

// The steps of one `action`, with a stage of their own. A story has one action. A guide has one for each step that is
// saved.
struct SceneAction {
  std::string name;
  Step steps;
};

// A name in a story that must exist somewhere, such as a node, a text or a picture.
struct Mention {
  enum class Kind { kNode, kText, kSpeaker, kModel, kPicture, kClip, kSound, kReward, kLibrary };
  Kind kind;
  std::string name;
  // If a node is named, the verb that it must know. If a text is named, the node that shows it.
  std::string use;
  int line = 0;
};

// A story that was read from its file. It doesn't change while it is played.
struct StoryScript : Object {
  std::string name, scene, file;
  int line = 0;
  // The config of the stage and all its nodes.
  Value stage;
  std::vector<SceneAction> actions;
  // English words by text key. The game's text table comes first.
  Value words = Value::map();
  // The options of each library, by its name. An option's id is also its text key.
  Value libraries = Value::map();
  std::vector<Mention> mentions;

  template <class Visitor>
  void visitSteps(Visitor&& visitor) const {
    for (const SceneAction& action : actions) action.steps.visit(visitor);
  }
};

// A text that begins with this sign is no key: the rest of it is shown as it stands.
inline constexpr char kLiteralMark = '"';

}  // namespace story
