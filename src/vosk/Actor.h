#pragma once

#include <string_view>

#include "foundation/Value.h"
#include "vosk/Injectable.h"

// Base of a feature's System: one for the whole game, known to all by its class. It owns the feature's
// model, asks the server through its Service, and tells the screens by events.
class Actor : public Injectable {
 public:
  // Opens the feature for whoever wants to go there, or says why not and gives false. `gotoView` follows
  // the link that led here, if any.
  virtual bool tryEnter(const Value& /*data*/, const Callback<void(Value)>& /*gotoView*/ = {}) { return false; }
  virtual bool hasRedPoint() { return false; }
  // A daily, weekly or other reset that the System is registered for.
  virtual void doReset(std::string_view /*resetId*/, const Value& /*value*/, const Value& /*data*/) {}
  // What the server says about the player and concerns this feature: all of it at the login, later what
  // changed ("$nil" in place of an entry: it is gone) and what was deleted. `part` is the way to it in the
  // player's data; which System gets what, and in which order, stands in PlayerDataParts.cpp.
  virtual void syncDiff(std::string_view /*part*/, const Value& /*data*/) {}
  virtual void syncDel(std::string_view /*part*/, const Value& /*data*/) {}
  virtual void syncLogin(std::string_view part, const Value& data) { syncDiff(part, data); }
  // After the login, when all Systems have their data: the first requests and whatever runs in the background.
  // Systems are called in the order that qel/launch/login/view/LaunchLoading.cpp gives.
  virtual void startAfterLogin() {}
  // Registers handlers for the server's pushes: once, before any push can arrive. Named in the module
  // file: `.pushes<ArenaSystem>()`.
  virtual void listenPush() {}
};
