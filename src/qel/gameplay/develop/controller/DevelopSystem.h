#pragma once

#include "qel/gameplay/develop/model/Player.h"
#include "vosk/Actor.h"

class SystemKeeper;

// Owns the player's data and the Systems that develop what he has.
class DevelopSystem : public Actor {
 public:
  void syncLogin(std::string_view part, const Value& data) override;
  Player* getPlayer() const { return _player.get(); }

 protected:
  void userInject() override;

 private:
  Inject<SystemKeeper> _systemKeeper{this};
  Ref<Player> _player = make<Player>();
};
