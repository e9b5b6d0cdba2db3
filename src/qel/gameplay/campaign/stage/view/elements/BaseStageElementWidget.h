#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/campaign/stage/model/BaseStagePoint.h"

class StageBoxes;

// Shows what stands beside a point, and answers its taps. Each kind reads its point box anew whenever it is asked.
class BaseStageElementWidget : public BaseWidget {
 public:
  // Where the thing itself stands in the widget's node.
  static constexpr Vec2 kCentre{40, 110};

  using BaseWidget::BaseWidget;
  static Ref<Node> createWidgetNode();

  virtual void setupView(const StagePointBox& pointBox);
  virtual void updateView() {}
  // Every phase of a touch on it.
  void onClickBox(Node* sender, TouchEventType type);

  // Says that text in a bubble, and calls back once it is gone.
  void runQiPaoAction(std::string_view textKey, Callback<void()> callback = {});
  bool isHasRunBox() const { return getPoint().findRunBox(); }

 protected:
  using BaseWidget::setupView;

  virtual void onTap(Node* panel) = 0;
  virtual std::string_view getClickSound() const { return "Se_Click_Common_2"; }
  // Otherwise a touch that was dragged to the right isn't a tap.
  virtual bool takesEveryRelease() const { return false; }
  bool wasDragged() const;
  void takeTouches(Node* panel);

  virtual const BaseStagePoint& getPoint() const { return *_pointBox->getOwner(); }
  const std::string& getMapId() const;
  const StagePointBox& getPointBox() const { return *_pointBox; }
  StageBoxState getState() const { return _pointBox->getBoxState(); }

  // A chest on the panel, with its red dot. An empty one looks ready while a run box hides in it.
  void addChest(Node* panel, Callback<bool()> hasRedPoint);
  void showChest(StageBoxState state);
  void openBoxPopup(StageBoxType type, Callback<void()> onTaken = {});
  // Whether the tap belongs to a run box that stands here; it is then sent on its way.
  bool runBoxCheck();
  Value describeRun(const StagePointBox& start) const;
  Node* showBubble(Node* parent, Vec2 place, std::string_view textKey, Callback<void()> callback);

  Inject<StageBoxes> _boxes{this};

 private:
  const StagePointBox* _pointBox = nullptr;
  Node* _chestPlace = nullptr;
  float _touchMoveDistance = 0;
};
