/*
 * Ties each request of the collection to its numeric code and sends it. The methods share one
 * path: newRequest joins the code, the params and the callback, and sendRequest takes the result
 * with the blockUI flag. Params go through as given, so a caller must fill in the keys named above
 * the method, and nothing here reads the response.
 */
#pragma once

#include "qel/base/server/Service.h"

// The collection's requests. Those without a comment take nothing.
class CollectionService : public Service {
 public:
  void requestHeroesRank(const Value& params, bool blockUI, ResponseCallback callback) {
    // The callback was taken by value, so moving it hands it to the request without another copy.
    // Nothing may use it after this line.
    sendRequest(newRequest(11601, params, std::move(callback)), blockUI);
  }
  // Takes {`teamId`}.
  void requestCollectReward(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(11602, params, std::move(callback)), blockUI);
  }
  void requestHeroStory(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(11603, params, std::move(callback)), blockUI);
  }
  // Takes {`heroId`, `storyId`}.
  void requestStoryReward(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(11604, params, std::move(callback)), blockUI);
  }
  // Takes {`heroId`}.
  void requestUnlockFile(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(11605, params, std::move(callback)), blockUI);
  }
  // Takes {`heroId`}.
  void requestRefreshFile(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(11606, params, std::move(callback)), blockUI);
  }
  // Takes {`memoryId`}.
  void requestUnlockMemory(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(11607, params, std::move(callback)), blockUI);
  }
  // Takes {`heroId`, `favorId`}.
  void requestUnlockFavor(const Value& params, bool blockUI, ResponseCallback callback) {
    // The codes from here on lie in another range, 10215 to 10221 with a gap after 10217, so a
    // request's code can't be worked out from its place in the class.
    sendRequest(newRequest(10215, params, std::move(callback)), blockUI);
  }
  // Takes {`heroId`}.
  void requestUnlockSecret(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10216, params, std::move(callback)), blockUI);
  }
  // Takes {`heroId`, `secretId`}.
  void requestUnlockSecretReward(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10217, params, std::move(callback)), blockUI);
  }
  // Takes {`heroIds`}.
  void requestBirthdayGift(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10220, params, std::move(callback)), blockUI);
  }
  void requestRefreshBirthday(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10221, params, std::move(callback)), blockUI);
  }
};
