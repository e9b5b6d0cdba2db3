#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// The showcase of a rare piece of equipment. A tap closes it. Opens with {`data`: the reward, `callback`: called when
// it closes}.
class RecruitShowEquipmentMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void close(const Value& data = {}) override;

 private:
  Value::Function _callback;
};
