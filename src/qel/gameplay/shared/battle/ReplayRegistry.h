#pragma once

#include <map>
#include <string>

#include "qel/base/text/Strings.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/Injectable.h"

// Who plays a report that came from elsewhere, as through the chat: {`reportId`, `gameEnv`...}. A mode names its
// `gameEnv` when it starts, and then fetches the battle and hands it to `BattleReplay`.
class ReplayRegistry : public Injectable {
 public:
  void add(const std::string& gameEnv, Callback<void(const Value& report)> play) {
    _players[gameEnv] = std::move(play);
  }

  void play(const Value& report) const {
    const auto player = _players.find(report["gameEnv"].asText());
    if (player == _players.end())
      dispatch(ShowTipEvent(Strings::get("Replay_Unknown")));
    else
      player->second(report);
  }

 private:
  std::map<std::string, Callback<void(const Value&)>> _players;
};
