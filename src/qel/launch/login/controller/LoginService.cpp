#include "qel/launch/login/controller/LoginService.h"

#include "engine/net/HttpClient.h"
#include "foundation/Json.h"
#include "host/App.h"
#include "host/Sdk.h"
#include "qel/base/server/WaitingManager.h"
#include "qel/rules/ServerState.h"
#include "vosk/Injector.h"

void LoginService::vmsRequest(const std::string& url, const Value& version, WebCallback callback) {
  post(url, 100101,
       Value::map({{"channel", getInjector()->getInstance<Sdk>() ? "TRAVU" : ""},
                   {"version", version},
                   {"did", app::getDevice()->getDeviceInfo().deviceId}}),
       std::move(callback));
}

void LoginService::requestLogin(const std::string& url, const Value& params, WebCallback callback) {
  post(url, 110001, params, std::move(callback));
}

void LoginService::post(const std::string& url, int operation, const Value& params, WebCallback callback) {
  _waitingManager->begin();
  HttpClient::send({.url = url,
                    .postBody = "opCode=" + std::to_string(operation) + "&params=" + writeJson(params),
                    .onDone = whileAlive([this, callback](const HttpAnswer& answer) {
                      _waitingManager->end();
                      callback(answer.status, answer.body);
                    })});
}

void LoginService::requestPlayerInfo(const Value& params, bool blockUI, ResponseCallback callback) {
  sendRequest(newRequest(10001, params, std::move(callback)).answering({kServerInMaintenance, kServerFull}), blockUI);
}
