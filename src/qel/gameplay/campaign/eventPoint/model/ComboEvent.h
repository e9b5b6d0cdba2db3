#pragma once

#include <optional>

#include "foundation/Value.h"

// The "combo art" that a server may send with a battle of the club boss or of a forge trial, and whether the player has
// received the daily reward for it. The sample server sends none.
class ComboEvent {
 public:
  void syncStatus(const Value& globalEggs) {
    if (const Value& isRewarded = globalEggs["customEgg"]["comboArtData"]["todayRewarded"])
      _hasReceived = isRewarded.isOn();
  }
  void syncComboArt(const Value& comboArt) {
    if (comboArt) _comboArt = comboArt;
  }
  void resetData() { _comboArt = Value::list(); }

  // Returns whether the player has received today's reward, or `std::nullopt` if the server hasn't said so.
  std::optional<bool> getHasReceived() const { return _hasReceived; }
  // Returns the combo of the last battle that came with one.
  const Value& getComboArt() const { return _comboArt; }

 private:
  std::optional<bool> _hasReceived;
  Value _comboArt = Value::list();
};
