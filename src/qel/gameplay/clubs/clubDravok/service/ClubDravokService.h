#pragma once

#include "qel/base/server/Service.h"

class ClubDravokService : public Service {
 public:
  void requestOpen(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(42120, params, std::move(callback)), blockUI);
  }
  void requestReopen(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(42121, params, std::move(callback)), blockUI);
  }
  void requestFinish(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(42122, params, std::move(callback)), blockUI);
  }
  void requestAnnouncements(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(42123, params, std::move(callback)), blockUI);
  }
  void requestRank(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(42124, params, std::move(callback)), blockUI);
  }
};
