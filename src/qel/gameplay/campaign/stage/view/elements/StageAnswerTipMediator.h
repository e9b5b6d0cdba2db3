#pragma once

#include <vector>

#include "qel/base/view/QelPopupViewMediator.h"

// The popup with a question that a figure on the map asks. A right choice stays marked, a wrong one is cleared after a
// moment. Nothing is at stake. Its data is {`config` {`modelId`: the figure, `question`, `answer`, `right`, `text`}}.
class StageAnswerTipMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void refreshAnswerView();
  void onSelectClicked(size_t index);
  void runChoiceAnim(Node* mark);
  void runAnswerAction(size_t index);
  void createTimeScheduler(Node* panel);
  void clearChoice(Node* panel);
  void setChoicesTouchable(bool isTouchable);
  void onClickBack() { close(); }

  Value _config;
  std::vector<Node*> _choices;
  int _resetTimer = 0;
};
