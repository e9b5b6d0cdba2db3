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

  // A further button on the cards of other players; a feature adds it once, when it starts.
  struct CardButton {
    // What tests find it by: "main.more_buttons.spar".
    std::string name;
    // Its caption on that player's card; "" hides it there. Asked again when the player's data change.
    Callback<std::string(const std::string& rid)> getText;
    Callback<void(const std::string& rid)> onClick;
  };
  void addCardButton(CardButton button) { _cardButtons.push_back(std::move(button)); }
  const std::vector<CardButton>& getCardButtons() const { return _cardButtons; }

  // The caption of the blacklist's button on that player's card, from whoever keeps the list.
  void setBlacklistText(Callback<std::string(const std::string& rid)> getText) {
    _getBlacklistText = std::move(getText);
  }
  std::string getBlacklistText(const std::string& rid) const { return _getBlacklistText(rid); }

 private:
  std::vector<CardButton> _cardButtons;
  Callback<std::string(const std::string&)> _getBlacklistText;
  Inject<PlayerInfoService> _service{this};
};
