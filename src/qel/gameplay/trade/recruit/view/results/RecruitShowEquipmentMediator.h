#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// The showcase of a rare piece: {`data`: its reward, `callback`: runs as it closes}. A tap closes it.
class RecruitShowEquipmentMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void close(const Value& data = {}) override;

 private:
  Value::Function _callback;
};
