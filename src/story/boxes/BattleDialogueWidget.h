#pragma once

#include "engine/anim/Clip.h"
#include "qel/assets/widgets/BaseWidget.h"
#include "story/boxes/StoryTexts.h"

namespace story {

// Two speech boxes over a battle, at the left and the right. The lines go on by themselves, and a tap only hurries
// them.
class BattleDialogueWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;

  void setupView(const Value& data) override;
  // Starts a speech, and ends one that still runs. `data` has "content", "name", "modelId" and "isLeft". In
  // "leftModelId" and "rightModelId" it has the models that stand in the boxes already, so that a speaker who is there
  // isn't brought in again. Without a name, the box keeps its last one.
  void updateView(const Value& data, Callback<void()> onEnd);
  // Shows the next line. Returns false if there is none.
  bool next();
  void onClickNext(Node* sender, TouchEventType type);
  void clearContentText();
  void runHideAnim(Callback<void()> onEnd);
  // Ends the speech, as if its last line had passed.
  void endSpeak();

 private:
  Ref<Clip> addBox(const std::string& side, float offsetX);
  void bringIn(std::string_view modelId);
  void onceAt(int frame, Callback<void()> callback);
  void dropFrameCallbacks();
  void moveOn();

  Ref<Clip> _left, _right, _speaking;
  Ref<RichText> _label;
  Value _data, _lines;
  size_t _lineNumber = 0;
  Callback<void()> _onEnd, _onHidden;
  std::vector<std::pair<Ref<Clip>, int>> _frameCallbacks;
  bool _isEnded = false;
};

}  // namespace story
