#pragma once

#include "qel/base/server/Service.h"

class ShopService : public Service {
 public:
  void requestGetShops(const Value& params, bool blockUI, ResponseCallback done) {
    sendRequest(newRequest(42200, params, std::move(done)), blockUI);
  }
  // Takes {`shopId`}.
  void requestGetShop(const Value& params, bool blockUI, ResponseCallback done) {
    sendRequest(newRequest(42201, params, std::move(done)), blockUI);
  }
  // Takes {`shopId`, `positionId`, `count`}.
  void requestBuy(const Value& params, bool blockUI, ResponseCallback done) {
    sendRequest(newRequest(42202, params, std::move(done)), blockUI);
  }
  // Takes {`shopId`}.
  void requestRefresh(const Value& params, bool blockUI, ResponseCallback done) {
    sendRequest(newRequest(42203, params, std::move(done)), blockUI);
  }
  void requestAutoSell(const Value& params, bool blockUI, ResponseCallback done) {
    sendRequest(newRequest(42204, params, std::move(done)), blockUI);
  }
  // Takes {`positionId`, `way`: a `StageGetType`}.
  void requestSupply(const Value& params, bool blockUI, ResponseCallback done) {
    sendRequest(newRequest(42205, params, std::move(done)), blockUI);
  }
  // Takes {`isGetAll`: whether to take the paid ways, too}.
  void requestAllSupplies(const Value& params, bool blockUI, ResponseCallback done) {
    sendRequest(newRequest(42206, params, std::move(done)), blockUI);
  }
  // Takes {`skinId`, `isWorn`: 1 or 0}.
  void requestWearSkin(const Value& params, bool blockUI, ResponseCallback done) {
    sendRequest(newRequest(42207, params, std::move(done)), blockUI);
  }
};
