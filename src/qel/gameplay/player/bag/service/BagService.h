#pragma once

#include "qel/base/server/Service.h"

class BagService : public Service {
 public:
  // Takes {`itemId`, `count`, `index`}. The index is the reward chosen from a box, counting from 1, or 0.
  void requestUseItem(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10612, params, std::move(callback)), blockUI);
  }
  void requestComposeHero(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10613, params, std::move(callback)), blockUI);
  }
  void requestBuyPower(bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10614, {}, std::move(callback)), blockUI);
  }
  void requestBuyGold(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10615, params, std::move(callback)), blockUI);
  }
};
