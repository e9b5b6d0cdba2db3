#pragma once

#include "qel/base/server/Service.h"
#include "qel/rules/PaymentRules.h"

class PayOffService : public Service {
 public:
  // Adds a function that is called when an order was delivered or has failed. The message is "success" or "failed".
  void listenPayOffDiff(Callback<void(std::string_view message, const Value& response)> callback) {
    addPushHandler(PaymentRules::kDeliveredPush, [callback](int, const Value& push) { callback("success", push); });
    addPushHandler(PaymentRules::kFailedPush, [callback](int, const Value& push) { callback("failed", push); });
  }
};
