#include "story/tools/StoryCount.h"

#include <set>

#include "foundation/Format.h"

namespace story {
namespace {

size_t countNodes(const Value& config) {
  size_t count = 0;
  for (const Value& child : config["children"].items()) count += 1 + countNodes(child);
  return count;
}

std::string shortSpeaker(std::string_view key) {
  constexpr std::string_view kEnding = "_Name";
  if (key.starts_with(kLiteralMark)) key.remove_prefix(1);
  if (key.ends_with(kEnding)) key.remove_suffix(kEnding.size());
  return key.empty() ? "N" : std::string(key);
}

}  // namespace

StoryCount::StoryCount(const StoryScript& script) : nodes(countNodes(script.stage)) {
  for (const SceneAction& action : script.actions) steps += action.steps.steps.size();
  script.visitSteps([this](const Step& step) {
    acts += !step.node.empty();
    if (step.verb != "speak" || step.node == "phoneDialogue") return;
    if (step.node == "option") return void(++questions);
    ++lines;
    const std::string speaker = shortSpeaker(step.args["name"].text());
    const std::string_view side = step.args["location"].text();
    ++linesBySpeaker[speaker];
    lineOrder.push_back(speaker + (side == "left" ? " L" : side == "right" ? " R" : ""));
  });
  std::set<std::string_view> keys;
  for (const Mention& mention : script.mentions)
    if (mention.kind == Mention::Kind::kText) keys.insert(mention.name);
  textKeys = keys.size();
}

std::string StoryCount::describe() const {
  std::string text =
      StringFormat("{} steps, {} lines, {} acts, {} questions, {} text keys, {} nodes\n  speakers:", steps, lines, acts,
                   questions, textKeys, nodes);
  for (const auto& [speaker, count] : linesBySpeaker) text += StringFormat(" {} {},", speaker, count);
  if (text.back() == ',') text.pop_back();
  text += "\n  order:";
  for (const std::string& line : lineOrder) text += StringFormat(" {},", line);
  if (text.back() == ',') text.pop_back();
  return text;
}

}  // namespace story
