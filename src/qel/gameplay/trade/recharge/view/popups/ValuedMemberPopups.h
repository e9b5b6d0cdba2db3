#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class ValuedMemberSystem;

// The popup with the two gifts for valued members: one as a welcome, and one each week.
class ValuedMemberGiftMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void refresh();

  Inject<ValuedMemberSystem> _valued{this};
};

// The popup that leads valued members to the feedback form.
class ValuedMemberServiceMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  Inject<ValuedMemberSystem> _valued{this};
};
