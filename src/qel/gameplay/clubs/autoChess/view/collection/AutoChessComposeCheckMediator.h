#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// Lets the player choose a filter for a list of cards. Closes with {`checkCondition`: {`type`, `value`}}; for "all
// cards" the type is 0.
class AutoChessComposeCheckMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  // Adds a button to the group of its type. It is named after its value.
  void addChoice(int type, const Value& value, const std::string& text);
  void choose(int type, const Value& value);
};
