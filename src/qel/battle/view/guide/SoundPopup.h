#pragma once

#include "qel/battle/view/guide/GuideOverlay.h"

// Asks a new player to turn the sound on.
class SoundPopup : public GuideOverlay {
 public:
  SoundPopup();
  Callback<void()> onConfirm;
};
