#pragma once

#include "qel/base/server/Service.h"

class RecruitService : public Service {
 public:
  // {`drawID`, `posterId`}
  void requestRecruit(const Value& params, ResponseCallback callback, bool notShowWaiting) {
    sendRequest(newRequest(40901, params, std::move(callback)), !notShowWaiting);
  }
  // The same; refused unless it costs nothing.
  void requestFreeDrawDiamond(const Value& params, ResponseCallback callback, bool notShowWaiting) {
    sendRequest(newRequest(40902, params, std::move(callback)), !notShowWaiting);
  }
  // {`targetPoints`}
  void requestOpenRewardBox(const Value& params, ResponseCallback callback, bool notShowWaiting) {
    sendRequest(newRequest(40903, params, std::move(callback)), !notShowWaiting);
  }
  // {`count`}
  void requestPosterHeroIds(const Value& params, ResponseCallback callback, bool notShowWaiting) {
    sendRequest(newRequest(40904, params, std::move(callback)), !notShowWaiting);
  }
  // {`posterId`}
  void requestSavePosterHeroId(const Value& params, ResponseCallback callback, bool notShowWaiting) {
    sendRequest(newRequest(40905, params, std::move(callback)), !notShowWaiting);
  }
  // {`isUseCoupon`, `drawType`}
  void requestIsUseDrawCoupon(const Value& params, ResponseCallback callback, bool notShowWaiting) {
    sendRequest(newRequest(40906, params, std::move(callback)), !notShowWaiting);
  }
  void requestRenewFreeDraws(ResponseCallback callback) {
    sendRequest(newRequest(40907, {}, std::move(callback)), false);
  }
};
