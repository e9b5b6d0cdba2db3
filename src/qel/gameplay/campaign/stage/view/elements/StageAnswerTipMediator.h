#pragma once

#include <vector>

#include "qel/base/view/QelPopupViewMediator.h"

// A figure's question. A right choice stays; a wrong one is cleared after a moment. Nothing is at stake.
// {`config` {`question`, `answer`, `right`, `text`}}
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
