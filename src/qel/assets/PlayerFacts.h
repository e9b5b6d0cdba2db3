#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "vosk/Injectable.h"

// The player's data have changed, and all Systems have got the changes.
DEFINE_EVENT(EVT_PLAYER_SYNCHRONIZED);

// What shared widgets ask about the player, for top bars, item tips and costs. The module "facts" puts an object of a
// subclass into the injector. Until then, the answer is always that the player owns nothing.
class PlayerFacts : public Injectable {
 public:
  virtual int64_t getItemCount(std::string_view /*itemId*/) const { return 0; }
  // Returns how many signet pieces in the bag have this level and are of the same `Type` as the piece with this id.
  virtual int64_t getSignetCount(std::string_view /*pieceId*/, int /*level*/) const { return 0; }

  // Returns the id of the hero who can join now that the player has enough of these fragments, or "" if nobody can.
  virtual std::string findJoiningHero(std::string_view /*fragmentId*/) const { return {}; }

  enum class SkinState { kNotOwned, kOwned, kWorn };
  virtual SkinState getSkinState(std::string_view /*skinId*/) const { return SkinState::kNotOwned; }

  struct Privilege {
    int64_t endTimeMs;  // -1 if it never ends
    bool isPurchased;
  };
  virtual std::optional<Privilege> getPrivilege(std::string_view /*privilegeId*/) const { return {}; }

  // An attribute that an effect gives at a level, as the player reads it: "Attack", "12.5%".
  struct Attribute {
    std::string name, number;
  };
  virtual std::vector<Attribute> getAttributes(std::string_view /*effectId*/, int /*level*/, bool /*isExact*/) const {
    return {};
  }
};
