#include "story/tools/StoryReading.h"

#include "engine/stage/Stage.h"
#include "engine/stage/StageProbe.h"

namespace story {
namespace {

bool isInStory(const Node* node) {
  while (node && node->getName() != "story") node = node->getParent();
  return node != nullptr;
}

}  // namespace

Node* findWaitingControl() {
  const Node* view = Stage::getRunningScene() ? Stage::getRunningScene()->findDescendant("story") : nullptr;
  const Node* root = view ? view->child("root.root") : nullptr;
  if (!root) return nullptr;
  for (const char* path : {"option.node.main.options.0", "reward.node.touch_layer", "phoneDialogue.node.touch_layer",
                           "simpleDialogue.node.touch_layer", "dialogue.node.touch_layer"}) {
    Node* control = root->child(path);
    if (control && control->isShown() && control->isTouchEnabled()) return control;
  }
  return nullptr;
}

void tapDialogue() {
  const Node* control = findWaitingControl();
  const Size window = Stage::getWindowSize();
  const Vec2 middle = control ? control->getWorldBox().middle() : Vec2{window.width / 2, window.height / 2};
  const Node* target = Stage::findTouchTarget(middle);
  if (target && target->getName() == "touch_layer" && isInStory(target)) StageProbe::tapAt(middle);
}

void readOn() {
  constexpr double kStepSeconds = 0.25, kLongestSeconds = 60;
  for (double waited = 0; waited < kLongestSeconds; waited += kStepSeconds) {
    Stage::step(kStepSeconds);
    Node* control = findWaitingControl();
    const Node* marker = control ? control->getParent()->child("main.next_img") : nullptr;
    if (control && (!marker || marker->isVisible())) return StageProbe::tap(*control);
  }
}

}  // namespace story
