#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// The filter of a list of cards. Closes with {`checkCondition`: {`type`, `value`}}; "all cards" has the type 0.
class AutoChessComposeCheckMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  // Named by its value, in the group of its type.
  void addChoice(int type, const Value& value, const std::string& text);
  void choose(int type, const Value& value);
};
