#pragma once

#include <optional>
#include <string>
#include <vector>

#include "foundation/Value.h"

namespace story {

// A question to the game: `not getVar artifactUnlocked`, `getCurViewName = homeView`.
struct Condition {
  std::string query;
  Value arguments;
  std::optional<std::string> equals;
  bool isNegated = false;
};

// A verb on a node, a combinator, or a group of steps: "sequential", "concurrent", "while_do", or "branch", whose
// steps are its arms.
struct Step {
  std::string verb, node;
  Value args;
  std::optional<Condition> condition;
  std::vector<Step> steps;
  int line = 0;

  // Itself first, then all inside it.
  template <class Visitor>
  void visit(Visitor&& visitor) const {
    visitor(*this);
    for (const Step& step : steps) step.visit(visitor);
  }
};

// One entry into the scene. A story has one; a guide has one for each step that it saves.
struct SceneAction {
  std::string name;
  Step steps;
};

// A name in a story that must lead somewhere.
struct Mention {
  enum class Kind { kNode, kText, kSpeaker, kModel, kPicture, kClip, kSound, kReward, kLibrary };
  Kind kind;
  std::string name;
  // For a node: the verb that it must know. For a text: the node that shows it.
  std::string use;
  int line = 0;
};

// A story as it was read. Nothing in it changes while it plays.
struct StoryScript : Object {
  std::string name, scene, file;
  int line = 0;
  // The root of the stage tree.
  Value stage;
  std::vector<SceneAction> actions;
  // English words by text key; the text table goes before them.
  Value words = Value::map();
  // By library: the ids of its options, which are their text keys too.
  Value libraries = Value::map();
  std::vector<Mention> mentions;

  template <class Visitor>
  void visitSteps(Visitor&& visitor) const {
    for (const SceneAction& action : actions) action.steps.visit(visitor);
  }
};

// In place of a key, a text that begins with this sign is shown as it stands.
inline constexpr char kLiteralMark = '"';

}  // namespace story
