#pragma once

#include <optional>
#include <string>

#include "vosk/Injectable.h"

// Tells the player that the connection is gone for good, and leads back to the login.
class LostConnection : public Injectable {
 protected:
  void userInject() override;

 private:
  void onConnectionBroken(const Event& event);
  void onSceneEntered();
  void showAlert();

  // The reason that the player reads; `std::nullopt` while the connection holds.
  std::optional<std::string> _reason;
};
