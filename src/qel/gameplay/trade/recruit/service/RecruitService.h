#pragma once

#include "qel/base/server/Service.h"

class RecruitService : public Service {
 public:
  // Takes {`drawID`, `posterId`: the wished hero, optional}.
  void requestRecruit(const Value& params, ResponseCallback callback, bool notShowWaiting) {
    sendRequest(newRequest(40901, params, std::move(callback)), !notShowWaiting);
  }
  // Like `requestRecruit`, but the server refuses the draw if it isn't free.
  void requestFreeDrawDiamond(const Value& params, ResponseCallback callback, bool notShowWaiting) {
    sendRequest(newRequest(40902, params, std::move(callback)), !notShowWaiting);
  }
  // Takes {`targetPoints`: the draws that the box needs}.
  void requestOpenRewardBox(const Value& params, ResponseCallback callback, bool notShowWaiting) {
    sendRequest(newRequest(40903, params, std::move(callback)), !notShowWaiting);
  }
  // Takes {`count`: the most heroes to return}.
  void requestPosterHeroIds(const Value& params, ResponseCallback callback, bool notShowWaiting) {
    sendRequest(newRequest(40904, params, std::move(callback)), !notShowWaiting);
  }
  // Takes {`posterId`}.
  void requestSavePosterHeroId(const Value& params, ResponseCallback callback, bool notShowWaiting) {
    sendRequest(newRequest(40905, params, std::move(callback)), !notShowWaiting);
  }
  // Takes {`isUseCoupon`, `drawType`: a `RecruitPoolType`}.
  void requestIsUseDrawCoupon(const Value& params, ResponseCallback callback, bool notShowWaiting) {
    sendRequest(newRequest(40906, params, std::move(callback)), !notShowWaiting);
  }
  void requestRenewFreeDraws(ResponseCallback callback) {
    sendRequest(newRequest(40907, {}, std::move(callback)), false);
  }
};
