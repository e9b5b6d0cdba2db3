#pragma once

#include "qel/base/server/Service.h"

class SchoolLeagueService : public Service {
 public:
  void getLeagueData(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(41220, params, std::move(callback)), blockUI);
  }
  // `params` is {`heroId`} for these two.
  void unlockHero(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(41221, params, std::move(callback)), blockUI);
  }
  void updateHero(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(41222, params, std::move(callback)), blockUI);
  }
};
