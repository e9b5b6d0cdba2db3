#include "qel/rules/Rewards.h"

#include <algorithm>

namespace {

// A reward has its id in `code` if it comes from a table, and in `id` if it comes from a screen.
std::string idOf(const Value& reward) { return reward.has("id") ? reward["id"].asText() : reward["code"].asText(); }

// The same head frame may be given for some days or for good, which makes two different rewards.
bool areSame(const Value& one, const Value& other) { return idOf(one) == idOf(other) && one["days"] == other["days"]; }

}  // namespace

Value Rewards::merge(const Value& lists) {
  Value merged = Value::list();
  for (const Value& list : lists.items())
    for (const Value& reward : list.items()) {
      std::span<const Value> known = merged.items();
      auto same = std::find_if(known.begin(), known.end(), [&](const Value& other) { return areSame(other, reward); });
      if (same == known.end())
        merged.add(reward);
      else
        merged.edit(static_cast<size_t>(same - known.begin()))
            .set("amount", (*same)["amount"].asInt(1) + reward["amount"].asInt(1));
    }
  return merged;
}
