#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "vosk/Injectable.h"

// The player's data changed, and every System knows.
DEFINE_EVENT(EVT_PLAYER_SYNCHRONIZED);

// What shared widgets ask about the player: top bars, item tips, costs. The systems that own the player's
// data answer: they map an object of their own under this class. Until then the player owns nothing.
class PlayerFacts : public Injectable {
 public:
  virtual int64_t getItemCount(std::string_view /*itemId*/) const { return 0; }
  // Pieces of a school imprint, each level counted apart.
  virtual int64_t getSignetCount(std::string_view /*pieceId*/, int /*level*/) const { return 0; }

  // Who can join, now that the player has enough of these fragments; "" for nobody.
  virtual std::string findJoiningHero(std::string_view /*fragmentId*/) const { return {}; }

  enum class SkinState { kNotOwned, kOwned, kWorn };
  virtual SkinState getSkinState(std::string_view /*skinId*/) const { return SkinState::kNotOwned; }

  struct Privilege {
    int64_t endTimeMs;  // -1: for ever
    bool isPurchased;
  };
  virtual std::optional<Privilege> getPrivilege(std::string_view /*privilegeId*/) const { return {}; }

  // The attributes that an effect gives at a level, as the player reads them: "Attack", "12.5%".
  struct Attribute {
    std::string name, number;
  };
  virtual std::vector<Attribute> getAttributes(std::string_view /*effectId*/, int /*level*/, bool /*isExact*/) const {
    return {};
  }
};
