#pragma once

#include <string>
#include <string_view>

#include "foundation/Value.h"

enum class TrackEvent_Type { kLogin, kCompleteRegistration, kTutorialCompletion, kGacha10, kGachaEquip, kPVP };

// The store's account, payment and advertising kit. Here it has no accounts of its own, so the player
// types one; reports go to the statistics log; payments are asked for and then confirmed to the game's
// server. A game may run without it: its users test for it.
class Sdk : public Object {
 public:
  // Empty: the player's typed account counts.
  std::string getSdkSource() const { return {}; }
  // Nothing to do without a login source; with one, the answer would come by `onLoginResult`.
  void login() {}
  void logOut() {}
  // `errorCode` "loginSuccess" or "switchAccountSuccess", and whether the player changed the account.
  Callback<void(const std::string& errorCode, bool isSwitch)> onLoginResult;

  // What the account login sends: {`sdk_id`, `sdk_source`, `sdk_params`}.
  Value getGlobalData(std::string_view account = {}) const;
  Value getStatisticsBaseInfo() const;
  void setOpenId(std::string_view openId) { _openId = openId; }

  void requestSkuDetails() {}
  void setPayNotifyUrl(std::string_view url) { _payNotifyUrl = url; }
  // Asks the player, and tells the game's server of the payment. The goods come by a push.
  void pay(const Value& order, Callback<void(bool isPaid)> done);
  // How the game asks: it calls back with the player's answer. Without it nothing is ever paid.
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

// Proves to the server at that web address which device asks, with nothing to type: an account belongs to the device
// that was first. Another server gets another pass, so none can use what it was shown. Empty when the device can't keep
// its secret.
std::string getGamePass(std::string_view url);
// By which a server that has moved knows the device again (`DeviceProof`); each empty when the pass is.
std::string getPublicKey();
std::string sign(std::string_view text);

}  // namespace JUXAnySdkUtils
