/*
 * Shows a row of clips one at a time, in a circle: the end of each clip brings up the next, or the
 * previous one when reversed. LoopNode creates the group, uses its view as render node and
 * disposes of it.
 */
#include "story/nodes/LoopNode.h"

namespace story {
namespace {

using LoopNodePlay = CallAction<LoopNode, &LoopNode::play>;
using LoopNodeStop = CallAction<LoopNode, &LoopNode::stop>;
using LoopNodePause = CallAction<LoopNode, &LoopNode::pause>;
using LoopNodeResume = CallAction<LoopNode, &LoopNode::resume>;
using LoopNodeReverse = CallAction<LoopNode, &LoopNode::reverse>;

}  // namespace

LoopGroupWidget::LoopGroupWidget(const Value& config) : BaseWidget(make<Node>().get()) {
  for (const Value& name : config["resource"].items()) {
    const Ref<Clip>& clip = _clips.emplace_back(Clip::create(name.text()));
    clip->addEndCallback(bind(&LoopGroupWidget::showNext));
    getView()->addChild(clip);
  }
  stop();
}

void LoopGroupWidget::stop() {
  // show also starts the clip, so the pause has to come after it.
  show(0);
  pause();
}

void LoopGroupWidget::pause() {
  // An empty list has no shown clip, though the index is 0.
  if (!_clips.empty()) _clips[_shown]->stop();
}

void LoopGroupWidget::resume() {
  if (!_clips.empty()) _clips[_shown]->play();
}

void LoopGroupWidget::show(size_t index) {
  _shown = index;
  for (size_t i = 0; i < _clips.size(); ++i) {
    _clips[i]->setVisible(i == index);
    // All clips are stopped, so only the shown one can reach its end and call showNext.
    _clips[i]->stopAt(1);
  }
  resume();
}

// The index is unsigned, so going back adds the count less one. With three clips, 0 goes back to
// (0 + 2) % 3 = 2, and 2 goes on to 0. A single clip follows itself.
void LoopGroupWidget::showNext() { show((_shown + (_isReversed ? _clips.size() - 1 : 1)) % _clips.size()); }

Ref<Node> LoopNode::createRenderNode(const Value& config) {
  _widget = make<LoopGroupWidget>(config);
  return _widget->getView();
}

ActionDefinition LoopNode::getActionDefinition(std::string_view verb) const {
  static constexpr Verb kVerbs[] = {
      {"pause", ACTION<LoopNodePause>},     {"play", ACTION<LoopNodePlay>}, {"resume", ACTION<LoopNodeResume>},
      {"reverse", ACTION<LoopNodeReverse>}, {"stop", ACTION<LoopNodeStop>},
  };
  const ActionDefinition own = findVerb(kVerbs, verb);
  return own ? own : StageNode::getActionDefinition(verb);
}

void LoopNode::onDispose() {
  if (_widget) _widget->dispose();
  StageNode::onDispose();
}

}  // namespace story
