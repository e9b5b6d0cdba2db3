#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class BeStrong;
class StrongSystem;

// How to grow stronger: what pays just now above, all ways below.
class BeStrongMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void addHeader(const char* textKey);
  void addRow(const BeStrong& entry, bool isRecommended);

  Inject<StrongSystem> _strongSystem{this};
};
