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

  // `wayBack`: what the main scene opens with afterwards.
  void play(const Value& report, Value wayBack) {
    _wayBack = std::move(wayBack);
    const auto player = _players.find(report["gameEnv"].asText());
    if (player == _players.end())
      dispatch(ShowTipEvent(Strings::get("Replay_Unknown")));
    else
      player->second(report);
  }
  // From the report that was played last.
  const Value& getWayBack() const { return _wayBack; }

 private:
  std::map<std::string, Callback<void(const Value&)>> _players;
  Value _wayBack;
};
