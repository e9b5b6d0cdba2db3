#pragma once

#include <optional>

#include "foundation/Value.h"

// The combo that some battles reward once a day.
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

  // Unknown until the server has told.
  std::optional<bool> getHasReceived() const { return _hasReceived; }
  // Of the last battle that came with one.
  const Value& getComboArt() const { return _comboArt; }

 private:
  std::optional<bool> _hasReceived;
  Value _comboArt = Value::list();
};
