#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/campaign/stage/model/BaseStagePoint.h"

class StageBoxes;

// Base of the widgets for what stands beside a point: they show the element and answer taps on it. Whether it was taken
// they read from the `StagePointBox` whenever they need it.
class BaseStageElementWidget : public BaseWidget {
 public:
  // The place of the element itself in the widget's node.
  static constexpr Vec2 kCentre{40, 110};

  using BaseWidget::BaseWidget;
  static Ref<Node> createWidgetNode();

  virtual void setupView(const StagePointBox& pointBox);
  virtual void updateView() {}
  // Called for every phase of a touch on the element.
  void onClickBox(Node* sender, TouchEventType type);

  // Shows the text in a bubble, and calls `callback` once the bubble is gone.
  void runQiPaoAction(std::string_view textKey, Callback<void()> callback = {});
  bool isHasRunBox() const { return getPoint().findRunBox(); }

 protected:
  using BaseWidget::setupView;

  virtual void onTap(Node* panel) = 0;
  virtual std::string_view getClickSound() const { return "Se_Click_Common_2"; }
  // True if every release of a touch counts as a tap. Otherwise a touch that was dragged to the right doesn't.
  virtual bool takesEveryRelease() const { return false; }
  bool wasDragged() const;
  void takeTouches(Node* panel);

  virtual const BaseStagePoint& getPoint() const { return *_pointBox->getOwner(); }
  const std::string& getMapId() const;
  const StagePointBox& getPointBox() const { return *_pointBox; }
  StageBoxState getState() const { return _pointBox->getBoxState(); }

  // Adds a chest with a red dot to the panel.
  void addChest(Node* panel, Callback<bool()> hasRedPoint);
  // Shows the chest as it looks in `state`. An empty chest looks ready while a run box hides in it.
  void showChest(StageBoxState state);
  void openBoxPopup(StageBoxType type, Callback<void()> onTaken = {});
  // Returns true if there is a run box at the point. The tap is for the run box then, which is sent on its way.
  bool runBoxCheck();
  // Returns the `param` of EVT_RUN_BOX_CLICKED for a run box that leaves this point.
  Value describeRun(const StagePointBox& start) const;
  Node* showBubble(Node* parent, Vec2 place, std::string_view textKey, Callback<void()> callback);

  Inject<StageBoxes> _boxes{this};

 private:
  const StagePointBox* _pointBox = nullptr;
  Node* _chestPlace = nullptr;
  float _touchMoveDistance = 0;
};
