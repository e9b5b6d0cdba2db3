#pragma once

#include <span>
#include <string>
#include <vector>

#include "foundation/Value.h"

class Call;
class GameServer;
class WebCall;
template <class Signature>
class ServerHook;

// What all hooks have, whatever their functions (ServerHook.h).
struct HookName {
  // With the second, two functions for one key stop the start.
  enum Keys { kManyForEachKey, kOneForEachKey };
  explicit HookName(const char* hookName, Keys hookKeys = kManyForEachKey) : name(hookName), keys(hookKeys) {}

  const char* name;
  Keys keys;
};

// All that one topic brings to the server. Each file `features/<group>/<feature>/<Topic>Operations.cpp` defines one:
//
//   Value buy(Call& call) {
//     const Value& goods = call.record("ShopGoods", "goodsId");
//     Count(call.player, "ShopGoods", goods["Id"].text()).use();
//     Payout::charge(call.player, goods["Price"]);
//     return Value::map({{"rewards", Payout::giveOrRefuse(call.player, goods["Reward"])}});
//   }
//
//   extern const Operations kShopOperations = Operations()
//       .lockedBy("Shop_Groceries")
//       .on(10401, buy)
//       .on(Resets::kAt, "Shop_Reset", restock);
//
// What a call changed of the player goes out with its answer; when it is refused, nothing changes.
class Operations {
 public:
  using Handler = Value (*)(Call&);
  using WebHandler = Value (*)(WebCall&);
  using LoginHandler = void (*)(Call&, Value& extra);
  using DoneHandler = void (*)(Call&, int operation);
  using TickHandler = void (*)(GameServer&);

  // The operations after this are refused until that feature of "UnlockSystem" is open; "" lifts it.
  Operations& lockedBy(const char* featureId) {
    _lock = featureId;
    return *this;
  }
  Operations& on(int operation, Handler handler) {
    handlers.push_back({operation, handler, _lock});
    return *this;
  }

  // Joins a hook: under a key, a text or a number, and with an order, where it has these.
  template <class Signature>
  Operations& on(const ServerHook<Signature>& hook, const Value& key, int order,
                 std::type_identity_t<Signature>* function) {
    hooks.push_back({&hook, key.asText(), order, reinterpret_cast<void (*)()>(function)});
    return *this;
  }
  template <class Signature>
  Operations& on(const ServerHook<Signature>& hook, const Value& key, std::type_identity_t<Signature>* function) {
    return on(hook, key, 0, function);
  }
  template <class Signature>
  Operations& on(const ServerHook<Signature>& hook, std::type_identity_t<Signature>* function) {
    return on(hook, Value(), 0, function);
  }

  // Of the web API.
  Operations& onWeb(int operation, WebHandler handler) {
    webHandlers.push_back({operation, handler});
    return *this;
  }
  // When a player enters the game, before his data go out; `extra` is the answer's own record.
  Operations& onLogin(LoginHandler handler) {
    loginHandlers.push_back(handler);
    return *this;
  }
  // After each request of a player that wasn't refused.
  Operations& onDone(DoneHandler handler) {
    doneHandlers.push_back(handler);
    return *this;
  }
  // Once a second.
  Operations& onTick(TickHandler handler) {
    tickHandlers.push_back(handler);
    return *this;
  }

  // A top-level key of records that holds a large map, of which a request changes little: each of its entries is saved
  // by itself. They come back in the order of their keys.
  Operations& splitting(const char* key) {
    splitKeys.push_back(key);
    return *this;
  }

  struct Entry {
    int operation;
    Handler handler;
    std::string_view lock;
  };
  struct WebEntry {
    int operation;
    WebHandler handler;
  };
  struct HookEntry {
    const HookName* hook;
    std::string key;
    int order;
    void (*function)();
  };
  std::vector<Entry> handlers;
  std::vector<WebEntry> webHandlers;
  std::vector<HookEntry> hooks;
  std::vector<LoginHandler> loginHandlers;
  std::vector<DoneHandler> doneHandlers;
  std::vector<TickHandler> tickHandlers;
  std::vector<std::string_view> splitKeys;

 private:
  std::string_view _lock;
};

// Written by CMake from all `*Operations.cpp` files; ends with nullptr.
extern const Operations* const kAllOperations[];

namespace Topics {

std::span<const Operations* const> getAll();
// The lowest order first.
std::vector<const Operations::HookEntry*> findListeners(const HookName& hook);
// Throws for a key that two have taken, where only one may.
void checkHooks();

// For tests: one more topic with its hooks, as long as this lives.
class Extra {
 public:
  explicit Extra(Operations operations);
  Extra(const Extra&) = delete;
  ~Extra();

 private:
  Operations _operations;
};
// Changes whenever one comes or goes.
int getEdition();

}  // namespace Topics
