#pragma once

#include <vector>

#include "foundation/Value.h"

class Call;
class GameServer;
class WebCall;

// What one topic of the server answers. Each file `<Topic>Operations.cpp` defines one:
//
//   Value buy(Call& call) {
//     const Value& goods = call.record("ShopGoods", "goodsId");
//     call.require(call.player["gold"].asInt() >= goods["Price"].asInt(), 10527);
//     call.player.add("gold", -goods["Price"].asInt());
//     return Value::map({{"goodsId", goods["Id"]}});
//   }
//
//   extern const Operations kShopOperations = Operations()
//       .on(10401, buy);
//
// What a call changed of the player goes out with its answer; when it is refused, nothing changes.
class Operations {
 public:
  using Handler = Value (*)(Call&);
  using WebHandler = Value (*)(WebCall&);
  using LoginHandler = void (*)(Call&, Value& extra);
  using DoneHandler = void (*)(Call&, int operation);
  using TickHandler = void (*)(GameServer&);

  Operations& on(int operation, Handler handler) {
    handlers.push_back({operation, handler});
    return *this;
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

  struct Entry {
    int operation;
    Handler handler;
  };
  struct WebEntry {
    int operation;
    WebHandler handler;
  };
  std::vector<Entry> handlers;
  std::vector<WebEntry> webHandlers;
  std::vector<LoginHandler> loginHandlers;
  std::vector<DoneHandler> doneHandlers;
  std::vector<TickHandler> tickHandlers;
};

// Written by CMake from all `*Operations.cpp` files; ends with nullptr.
extern const Operations* const kAllOperations[];
