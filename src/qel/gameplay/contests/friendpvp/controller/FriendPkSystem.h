#pragma once

#include "vosk/Actor.h"

class FriendPvpService;
class PlayerInfoSystem;
class PlayerShowInfo;
class SystemKeeper;

// Sparring: the player's main team against another player's, fought by the server and replayed. It costs and pays
// nothing.
class FriendPkSystem : public Actor {
 public:
  // Opens the popup with both line-ups. `data` is the other player's rid.
  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  void requestEnterBattle(const Ref<PlayerShowInfo>& record);
  // Adds the sparring button to players' cards and beside friends.
  void startAfterLogin() override;

 private:
  Inject<FriendPvpService> _service{this};
  Inject<PlayerInfoSystem> _playerInfoSystem{this};
  Inject<SystemKeeper> _systemKeeper{this};
};
