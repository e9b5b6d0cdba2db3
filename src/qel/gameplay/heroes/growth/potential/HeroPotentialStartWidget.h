#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class HeroPotential;
class HeroPotentialSystem;

// The conditions for the break of a potential, and the button that starts it. After a request the button does nothing
// until `refreshView` gets `touchStatus`.
class HeroPotentialStartWidget : public BaseWidget {
 public:
  struct Options {
    // Called after every answer to a request, successful or not.
    Callback<void(bool isSuccess)> onAnswer;
  };
  HeroPotentialStartWidget(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}
  static Ref<Node> createWidgetNode();

  // Takes {`heroId`, `index`, `touchStatus`}, each of which may be missing. A true `touchStatus` lets the button work
  // again.
  void refreshView(const Value& data);

 protected:
  void userInject() override;

 private:
  using BaseWidget::refreshView;
  void refreshRedPoint();
  void refreshCondiView(const HeroPotential& potential);
  void onStartClicked();

  Inject<HeroPotentialSystem> _potentialSystem{this};
  Options _options;
  std::string _heroId, _potentialId;
  int _index = 1;
  bool _touchStatus = false;
  // True if no condition is left to meet. Also true for a potential that the hero's stars haven't opened yet.
  bool _breakStatus = false;
};
