#pragma once

#include <string>
#include <string_view>

#include "foundation/Value.h"

enum class TrackEvent_Type { kLogin, kCompleteRegistration, kTutorialCompletion, kGacha10, kGachaEquip, kPVP };

// The store's kit for accounts, payments and advertising. This one has no accounts, so players type theirs. Its reports
// go to the statistics log. A payment is confirmed by the player, then reported to the game's server. A game may have
// no Sdk, so check for null.
class Sdk : public Object {
 public:
  // Returns the name of the login service, here "": the account that the player types counts.
  std::string getSdkSource() const { return {}; }
  // Does nothing without a login service. A kit that has one would answer by `onLoginResult`.
  void login() {}
  void logOut() {}
  // `errorCode` is "loginSuccess" or "switchAccountSuccess". `isSwitch` is true if the player has changed the account.
  Callback<void(const std::string& errorCode, bool isSwitch)> onLoginResult;

  // Returns what the login sends about the account: "sdk_id", "sdk_source" and "sdk_params".
  Value getGlobalData(std::string_view account = {}) const;
  Value getStatisticsBaseInfo() const;
  void setOpenId(std::string_view openId) { _openId = openId; }

  void requestSkuDetails() {}
  void setPayNotifyUrl(std::string_view url) { _payNotifyUrl = url; }
  // Asks the player to pay, and tells the game's server that they did. The server sends the goods in a push.
  void pay(const Value& order, Callback<void(bool isPaid)> done);
  // Asks the player whether they agree, and passes on the answer. Set by the game. Without it, every payment fails.
  Callback<void(const Value& order, Callback<void(bool agreed)> answer)> onAskPayment;

  void trackEvent(TrackEvent_Type type, const Value& info) {
    report("track", Value::map({{"kind", type}, {"info", info}}));
  }
  void adTrackEvent(std::string_view type, const Value& info) {
    report("ad", Value::map({{"kind", type}, {"info", info}}));
  }
  void reportLogin(const Value& role) { report("login", role); }
  void reportCreate(const Value& role) { report("create", role); }
  void createRole(const Value& role) { report("createRole", role); }
  void notifyZone(const Value& role) { report("zone", role); }

 private:
  void report(std::string_view kind, const Value& info) const;

  std::string _openId, _payNotifyUrl;
};

namespace JUXAnySdkUtils {

// Returns a pass that proves to the server at this address which device is asking, without a password to type. An
// account belongs to the first device that used it. Each server gets a pass of its own, and can't log in at another
// server with it. Returns "" if the device can't save its secret.
std::string getGamePass(std::string_view url);
// A server that has moved to another address knows the device by this key and its signatures (`DeviceProof`). Both
// functions return "" if the device can't save its secret.
std::string getPublicKey();
std::string sign(std::string_view text);

}  // namespace JUXAnySdkUtils
