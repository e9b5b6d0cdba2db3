#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class HeroPosterSystem;

// The hero on the home screen. A tap lets him say his next line; the small button beside him leads to the choice.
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
