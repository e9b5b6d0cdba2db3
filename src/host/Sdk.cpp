#include "host/Sdk.h"

#include "engine/net/HttpClient.h"
#include "engine/stage/Scheduler.h"
#include "foundation/Digest.h"
#include "foundation/Json.h"
#include "foundation/Log.h"
#include "foundation/Signature.h"
#include "host/App.h"
#include "host/Reports.h"
#include "host/SecretKeeper.h"

namespace {

constexpr const char* kDeviceSecret = "device";
// If each try fails at once, the tries and pauses last half a minute. That is about as long as the game tries to repair
// a lost connection.
constexpr int kPaymentTries = 15;
constexpr double kPaymentPauseMs = 2000;

// Repeats the request until the server answers it well or no try is left. That is safe, since the server delivers the
// goods only once.
void tellPayment(const std::string& url, const std::string& body, int triesLeft, const Callback<void(bool)>& done) {
  HttpRequest request{.url = url, .postBody = body};
  request.onDone = [=](const HttpAnswer& answer) {
    if (answer.status != 200 && triesLeft > 1)
      return void(delayCallByTime(kPaymentPauseMs, [=] { tellPayment(url, body, triesLeft - 1, done); }));
    // A refusal arrives as a good answer with a `status` other than 0 inside.
    const int64_t status = answer.status == 200 ? parseJson(answer.body)["status"].asInt(-1) : -1;
    if (status != 0) logWarning("a payment was not confirmed: {} {} {}", answer.status, status, answer.problem);
    done(status == 0);
  };
  HttpClient::send(std::move(request));
}

SigningKeys getDeviceKeys() {
  constexpr size_t kSeedBytes = 32;
  const std::string secret = SecretKeeper::findOrDraw(kDeviceSecret);
  return secret.empty() ? SigningKeys() : makeSigningKeys(sha256("signing keys of " + secret).substr(0, kSeedBytes));
}

}  // namespace

Value Sdk::getGlobalData(std::string_view account) const {
  return Value::map({{"sdk_id", account.empty() ? "0" : account},
                     {"sdk_source", getSdkSource()},
                     {"sdk_params", Value::map({{"uid", account}})}});
}

Value Sdk::getStatisticsBaseInfo() const {
  DeviceInfo device = app::getDevice()->getDeviceInfo();
  return Value::map({{"did", device.deviceId},
                     {"deviceName", device.deviceName},
                     {"platform", app::getPlatformName()},
                     {"sdkParams", Value::map({{"loginType", "account"}})}});
}

void Sdk::pay(const Value& order, Callback<void(bool)> done) {
  if (!onAskPayment || _payNotifyUrl.empty()) {
    logWarning("an order can't be paid: {}",
               onAskPayment ? "the login gave no payment address" : "nobody asks the player");
    return done(false);
  }
  onAskPayment(order, [order, done, url = _payNotifyUrl](bool agreed) {
    if (!agreed) return done(false);
    const Value proof = Value::map({{"cpid", order["cpid"]}, {"sign", order["sign"]}});
    tellPayment(url, "opCode=42390&params=" + writeJson(proof), kPaymentTries, done);
  });
}

std::string JUXAnySdkUtils::getGamePass(std::string_view url) {
  const std::string secret = SecretKeeper::findOrDraw(kDeviceSecret);
  // The server inside this program has another port at each start, so its address can't be part of the pass.
  const bool isOwnServer = url == app::pkgConfig()["ownServer"].text();
  return secret.empty() ? secret : hmacSha256(secret, isOwnServer ? "ownServer" : url);
}

std::string JUXAnySdkUtils::getPublicKey() { return getDeviceKeys().publicKey; }
std::string JUXAnySdkUtils::sign(std::string_view text) { return signText(text, getDeviceKeys().secretKey); }

void Sdk::report(std::string_view kind, const Value& info) const {
  Statistics::write(Value::map({{"sdk", kind}, {"data", info}}));
}
