/*
 * Sends the requests of the fans clubs, each under its own number, and hands the answer to the
 * caller's callback. The methods keep no state, so they need no order among themselves.
 * `notShowWaiting` is negated on its way to sendRequest(), so leaving it out passes true there.
 */
#pragma once

#include "foundation/Value.h"
#include "qel/base/server/Service.h"

class BeautyFansClubService : public Service {
 public:
  void requestPlayerFansClubGains(const Value& params, ResponseCallback callback, bool notShowWaiting = false) {
    sendRequest(newRequest(15401, params, std::move(callback)), !notShowWaiting);
  }
  // `params` holds {`flowerFanClubId`, `type`: 0 for the president, 1 for the vice-president}.
  void requestActivatePresidentOrVicePresident(const Value& params, ResponseCallback callback,
                                               bool notShowWaiting = false) {
    sendRequest(newRequest(15402, params, std::move(callback)), !notShowWaiting);
  }
  // `params` holds {`type`: 0 to add, 1 to remove; `flowerFanClubId`, `heroId`, `index`}.
  void requestAddOrRemoveMembers(const Value& params, ResponseCallback callback, bool notShowWaiting = false) {
    sendRequest(newRequest(15403, params, std::move(callback)), !notShowWaiting);
  }
  void requestGetAllHangUpRewards(const Value& params, ResponseCallback callback, bool notShowWaiting = false) {
    sendRequest(newRequest(15404, params, std::move(callback)), !notShowWaiting);
  }
};
