#pragma once

#include <string_view>

#include "vosk/Actor.h"

class PlayerInfoService;

// Asks the server about other players, and opens their cards.
class PlayerInfoSystem : public Actor {
 public:
  struct Style {
    bool hideMessBtn = false;   // no button for a message
    bool btnBlackShow = false;  // offers the blacklist
  };
  // Opens a player's card. `showType` is one of `PlayerInfoShowEvn`. `extraData` goes to the server, too: {`seasonId`,
  // `seasonConfigId`} for the arena, {`themeId`} for the club arena.
  void tryEnterInfoView(std::string_view showType, std::string_view rid, const Value& extraData = {},
                        Style style = {false, false});
  void requestPlayerInfo(std::string_view showType, std::string_view rid, const Value& extraData,
                         Callback<void(const Value& info)> callback);

  // A further button on the cards of other players. A feature adds its button once, when it starts.
  struct CardButton {
    // The node's name, by which tests find the button: "main.more_buttons.spar".
    std::string name;
    // Returns the button's caption on the card of the player `rid`, or "" to hide the button there. Called again when
    // the data of the player who looks at the card change.
    Callback<std::string(const std::string& rid)> getText;
    Callback<void(const std::string& rid)> onClick;
  };
  void addCardButton(CardButton button) { _cardButtons.push_back(std::move(button)); }
  const std::vector<CardButton>& getCardButtons() const { return _cardButtons; }

  // Sets the function that returns the caption of the blacklist's button on a player's card. The feature that keeps the
  // blacklist sets it.
  void setBlacklistText(Callback<std::string(const std::string& rid)> getText) {
    _getBlacklistText = std::move(getText);
  }
  std::string getBlacklistText(const std::string& rid) const { return _getBlacklistText(rid); }

 private:
  std::vector<CardButton> _cardButtons;
  Callback<std::string(const std::string&)> _getBlacklistText;
  Inject<PlayerInfoService> _service{this};
};
