#pragma once

#include <map>
#include <string>

#include "foundation/Value.h"

// In a namespace of its own, since the toolkit also has an `AutoChessCard`: the picture of a card.
namespace autoChess {

// A card of the player's library, with the number of copies in each quality.
class AutoChessCard {
 public:
  void synchronize(const Value& data) {
    if (data["id"]) _id = data["id"].asText();
    for (const auto& [quality, count] : data["qualities"].entries())
      _qualities[Value(quality).asInt32()] = count.asInt();
  }

  const std::string& getId() const { return _id; }
  const std::map<int, int64_t>& getQualities() const { return _qualities; }

 private:
  std::string _id;
  std::map<int, int64_t> _qualities;
};

}  // namespace autoChess
