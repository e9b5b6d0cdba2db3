#pragma once

#include "qel/base/server/Service.h"

class NewsService : public Service {
 public:
  void requestNewsData(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10024, params, std::move(callback)), blockUI);
  }
  void requestQuestionnireData(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10025, params, std::move(callback)), blockUI);
  }
};
