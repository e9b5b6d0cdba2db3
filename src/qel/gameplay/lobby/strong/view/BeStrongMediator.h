#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class BeStrong;
class StrongSystem;

// The popup that tells how to grow stronger: the present recommendations above, all ways below.
class BeStrongMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void addHeader(const char* textKey);
  void addRow(const BeStrong& entry, bool isRecommended);

  Inject<StrongSystem> _strongSystem{this};
};
