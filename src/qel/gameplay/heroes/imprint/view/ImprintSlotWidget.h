#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/rules/teamGrowth/ImprintRules.h"

class ImprintPoint;
class NewSchoolImprintSystem;

// A slot of a school's book: locked, open, or with its piece.
class ImprintSlotWidget : public BaseWidget {
 public:
  struct Options {
    // Called when the slot is tapped. Without it, a tap opens the popup that fits the slot's state.
    Callback<void()> onClick;
  };

  ImprintSlotWidget(Node* node, const Options& options) : BaseWidget(node), _onClick(options.onClick) {}
  static Ref<Node> createWidgetNode();

  void refreshView(const ImprintPoint& data, int tabIndex, int posIndex);
  Node* getMainView() const { return getView(); }

 protected:
  void userInject() override;

 private:
  using BaseWidget::refreshView;
  void onClickSlot();

  Inject<NewSchoolImprintSystem> _imprintSystem{this};
  Callback<void()> _onClick;
  int _schoolIndex = 1, _slotIndex = 1;
  ImprintPointState _state = ImprintPointState::kLock;
};
