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
  // A daily, weekly or other reset that the module file names: `.resets<ArenaSystem>({...})`.
  virtual void doReset(std::string_view /*resetId*/, const Value& /*value*/, const Value& /*data*/) {}
  // What the server says about the player and concerns this feature: all of it at the login, later what
  // changed ("$nil" in place of an entry: it is gone) and what was deleted. `part` is the way to it in the
  // player's data; the module file names it: `.playerParts<ArenaSystem>({"player.arena"})`.
  virtual void syncDiff(std::string_view /*part*/, const Value& /*data*/) {}
  virtual void syncDel(std::string_view /*part*/, const Value& /*data*/) {}
  virtual void syncLogin(std::string_view part, const Value& data) { syncDiff(part, data); }
  // After the login, when all Systems have their data: the first requests and whatever runs in the background.
  // Named in the module file: `.startsAfterLogin<ArenaSystem>()`.
  virtual void startAfterLogin() {}
  // Registers handlers for the server's pushes: once, before any push can arrive. Named in the module
  // file: `.pushes<ArenaSystem>()`.
  virtual void listenPush() {}
};
