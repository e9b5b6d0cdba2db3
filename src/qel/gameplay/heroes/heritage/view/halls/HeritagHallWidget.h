#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class Clip;
class HeritageHall;
class HeritageSystem;

// The card of a heritage hall, 347 x 130 points. It listens to no events: after a change, its screen must call one of
// the `refresh` functions.
class HeritagHallWidget : public BaseWidget {
 public:
  HeritagHallWidget(Node* node, const Options& = {}) : BaseWidget(node) {}
  static Ref<Node> createWidgetNode();

  void refreshView(std::string_view hallId);
  void refreshRedPoint();
  void refreshNewOpen();
  // The node that gets the card's touches. The screen must set a handler for them.
  Node* getTouchLayer() { return child("touch"); }
  // A number that the screen can give the card for its own use.
  int getEntryId() const { return _entryId; }
  void setEntryId(int entryId) { _entryId = entryId; }

  void createLockNode(std::string_view lockStr);
  void createNotOpenNode(std::string_view lockStr);
  void runHeadAnim(const Callback<void()>& animEndfunc) { animEndfunc(); }
  // Shows how the lock falls, and calls back once when it has fallen.
  void runUnLockAnim(Callback<void()> animEndfunc);

 private:
  using BaseWidget::refreshView;
  void refreshLockView();
  void refreshMainView();
  void refreshHeads();

  Inject<HeritageSystem> _heritageSystem{this};
  const HeritageHall* _hall = nullptr;
  int _entryId = 0;
  Clip* _unlockClip = nullptr;
  Callback<void()> _onUnlocked;
};
