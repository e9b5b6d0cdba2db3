#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class Clip;
class HeritageHall;
class HeritageSystem;

// A hall's card, 347 x 130. It is drawn anew only when its screen says so.
class HeritagHallWidget : public BaseWidget {
 public:
  HeritagHallWidget(Node* node, const Options& = {}) : BaseWidget(node) {}
  static Ref<Node> createWidgetNode();

  void refreshView(std::string_view hallId);
  void refreshRedPoint();
  void refreshNewOpen();
  // It takes no touches until the screen turns them on.
  Node* getTouchLayer() { return child("touch"); }
  // The screen's own number for it.
  int getEntryId() const { return _entryId; }
  void setEntryId(int entryId) { _entryId = entryId; }

  void createLockNode(std::string_view lockStr);
  void createNotOpenNode(std::string_view lockStr);
  void runHeadAnim(const Callback<void()>& animEndfunc) { animEndfunc(); }
  // Calls back once, as the lock falls.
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
