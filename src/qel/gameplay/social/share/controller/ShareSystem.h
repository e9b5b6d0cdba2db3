#pragma once

#include "vosk/Actor.h"

class DevelopSystem;
class ShareSevice;

// Fetches the present for a picture that the player shared: once a day for each thing that can be shared.
class ShareSystem : public Actor {
 protected:
  void userInject() override;

 private:
  void onPictureShared(const Event& event);

  Inject<DevelopSystem> _developSystem{this};
  Inject<ShareSevice> _shareSevice{this};
};
