#pragma once

#include "engine/anim/Clip.h"
#include "qel/assets/widgets/BaseWidget.h"
#include "story/nodes/StageNode.h"

namespace story {

// Plays the clips in "resource" one after another, again and again.
class LoopGroupWidget : public BaseWidget {
 public:
  explicit LoopGroupWidget(const Value& config);

  void play() { show(0); }
  // Goes back to the first frame of the first clip.
  void stop();
  void pause();
  void resume();
  // Reverses the order in which the clips follow each other.
  void reverse() { _isReversed = !_isReversed; }

 private:
  void show(size_t index);
  void showNext();

  std::vector<Ref<Clip>> _clips;
  size_t _shown = 0;
  bool _isReversed = false;
};

class LoopNode : public StageNode {
 public:
  ActionDefinition getActionDefinition(std::string_view verb) const override;

  void play() { _widget->play(); }
  void stop() { _widget->stop(); }
  void pause() { _widget->pause(); }
  void resume() { _widget->resume(); }
  void reverse() { _widget->reverse(); }

 private:
  Ref<Node> createRenderNode(const Value& config) override;
  void onDispose() override;

  Ref<LoopGroupWidget> _widget;
};

}  // namespace story
