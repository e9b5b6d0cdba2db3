#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class ListView;

// Adds a row to the end of a list of rates. Rows are grey and blue in turn.
Node* addRateRow(ListView* list, std::string_view prize, std::string_view rate);
// Like the other `addRateRow`, for {`desc`: the key of a text, `num`: the rate as a share of 1}.
Node* addRateRow(ListView* list, const Value& line);

// The popup with the rates of hero draws.
class RecruitPublicityMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
};

// The popup with the rates of signet draws.
class SignetDrawProbabilityMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override {}
};
