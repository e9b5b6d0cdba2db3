/*
 * Sends the leaderboard requests, numbered 42501 to 42504, and hands each answer to the caller's
 * callback.
 */
#pragma once

#include "qel/base/server/Service.h"

class RankService : public Service {
 public:
  // Takes {`rankType`, `subId`, `start`, `end`}.
  void requestRankData(const Value& params, ResponseCallback callback) { send(42501, params, std::move(callback)); }
  // The following two take {`rankType`}.
  void requestWorship(const Value& params, ResponseCallback callback) { send(42502, params, std::move(callback)); }
  void requestRankRewardInfos(const Value& params, ResponseCallback callback) {
    send(42503, params, std::move(callback));
  }
  // Takes {`id`: a goal}.
  void requestRankReward(const Value& params, ResponseCallback callback) { send(42504, params, std::move(callback)); }

 private:
  // The one way out for the requests above, so that they are built alike and pass the same flag to
  // `sendRequest`.
  void send(int operation, const Value& params, ResponseCallback callback) {
    sendRequest(newRequest(operation, params, std::move(callback)), true);
  }
};
