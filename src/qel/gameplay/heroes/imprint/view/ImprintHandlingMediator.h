#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class NewSchoolImprintSystem;

// An inlaid piece, to be taken out, changed or strengthened: the data of "ImprintAddView" with `uid` and `schoolIndex`.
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
