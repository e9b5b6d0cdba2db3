#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class HeroPosterSystem;

// The hero on the home screen. When tapped, they say their next line. The small button beside them opens the choice of
// the hero.
class HomePosterWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;
  void refreshView() override;

 protected:
  void userInject() override;

 private:
  void greet();
  void sayNextLine();
  void say(const std::string& wordsKey, const std::string& voice);

  Inject<HeroPosterSystem> _posterSystem{this};
  std::string _modelId;
  int _lastLine = 0, _linesSaid = 0;
};
