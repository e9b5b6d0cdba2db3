#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class ListView;

// A row at the end of a list of rates, grey and blue in turn.
Node* addRateRow(ListView* list, std::string_view prize, std::string_view rate);
// For {`desc`: the key of a text, `num`: a share of 1}.
Node* addRateRow(ListView* list, const Value& line);

// The rates of hero draws.
class RecruitPublicityMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
};

// The rates of signet draws.
class SignetDrawProbabilityMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override {}
};
