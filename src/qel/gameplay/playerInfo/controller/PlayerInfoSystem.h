#pragma once

#include <string_view>

#include "vosk/Actor.h"

class PlayerInfoService;

// Tells about other players, and opens their cards.
class PlayerInfoSystem : public Actor {
 public:
  struct Style {
    bool hideMessBtn = false;   // no button for a message
    bool btnBlackShow = false;  // offers the blacklist
  };
  // `showType` is one of PlayerInfoShowEvn; the arena adds {`seasonId`, `seasonConfigId`}, the club arena
  // {`themeId`}.
  void tryEnterInfoView(std::string_view showType, std::string_view rid, const Value& extraData = {},
                        Style style = {false, false});
  void requestPlayerInfo(std::string_view showType, std::string_view rid, const Value& extraData,
                         Callback<void(const Value& info)> callback);

 private:
  Inject<PlayerInfoService> _service{this};
};
