#pragma once

#include "qel/base/server/Service.h"

// The requests of the garage kits.
class GarageKitService : public Service {
 public:
  // Takes {`schoolId`, `layerId`, `garageKitId`}.
  void requestActivateFigure(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(41300, params, std::move(callback)), blockUI);
  }
  // Takes {`schoolId`, `layerId`, `garageKitId`}.
  void requestRaiseFigure(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(41301, params, std::move(callback)), blockUI);
  }
  // Takes {`schoolId`}.
  void requestRaiseSpecialSkill(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(41302, params, std::move(callback)), blockUI);
  }
};
