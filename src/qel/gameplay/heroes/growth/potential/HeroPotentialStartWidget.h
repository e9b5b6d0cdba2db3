#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class HeroPotential;
class HeroPotentialSystem;

// The conditions of one potential's break, and the button that starts it. A request disarms the button until
// `refreshView` is told `touchStatus`.
class HeroPotentialStartWidget : public BaseWidget {
 public:
  struct Options {
    // After every answer.
    Callback<void(bool isSuccess)> onAnswer;
  };
  HeroPotentialStartWidget(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}
  static Ref<Node> createWidgetNode();

  // {`heroId`, `index`, `touchStatus`}; what is absent or false stays as it was.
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
  // No condition is open.
  bool _breakStatus = false;
};
