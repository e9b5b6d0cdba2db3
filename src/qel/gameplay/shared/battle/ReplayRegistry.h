#pragma once

#include <map>
#include <string>

#include "qel/base/text/Strings.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/Injectable.h"

// Plays battle reports that came from elsewhere, such as the chat: {`reportId`, `gameEnv`...}. A mode that has such
// reports adds a function for its `gameEnv`, which fetches the battle and shows it.
class ReplayRegistry : public Injectable {
 public:
  void add(const std::string& gameEnv, Callback<void(const Value& report)> play) {
    _players[gameEnv] = std::move(play);
  }

  // Plays the report with its mode's function. `wayBack` is the data that the main scene opens with afterwards.
  void play(const Value& report, Value wayBack) {
    _wayBack = std::move(wayBack);
    const auto player = _players.find(report["gameEnv"].asText());
    if (player == _players.end())
      dispatch(ShowTipEvent(Strings::get("Replay_Unknown")));
    else
      player->second(report);
  }
  // The `wayBack` of the report that was played last.
  const Value& getWayBack() const { return _wayBack; }

 private:
  std::map<std::string, Callback<void(const Value&)>> _players;
  Value _wayBack;
};
