#include "qel/base/server/Service.h"

#include "qel/base/server/GameServerAgent.h"

Request Service::newRequest(int operation, Value params, ResponseCallback callback) const {
  return {operation, std::move(params), std::move(callback), {}};
}

void Service::sendRequest(Request request, bool blockUI) {
  GameServerAgent::getInstance()->sendRequest(std::move(request), blockUI);
}

void Service::addPushHandler(int pushId, Callback<void(int, const Value&)> handler) {
  GameServerAgent::getInstance()->addPushHandler(pushId, std::move(handler));
}
