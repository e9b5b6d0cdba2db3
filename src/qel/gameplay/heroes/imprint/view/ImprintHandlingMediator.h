#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class NewSchoolImprintSystem;

// A popup about the piece in a slot, which can be taken out, replaced or strengthened. Opened with the data of
// "ImprintAddView", with `uid`, and with `schoolIndex`.
class ImprintHandlingMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void onClickDown();
  void onClickChange();
  void onClickStrengthen();

  Inject<NewSchoolImprintSystem> _imprintSystem{this};
  Value _data;
};
