/*
 * Matches a new list of ids against the seats of the last one, and seats the ids it doesn't find.
 */
#include "qel/assets/rows/Seats.h"

#include <algorithm>

void Seats::take(const std::vector<std::string>& ids) {
  // The id stays in an emptied seat, so an entry that comes back finds its old place unless
  // another has taken it.
  for (Seat& seat : _seats) seat.index.reset();
  if (ids.empty()) _seats.clear();
  std::vector<size_t> newcomers;
  for (size_t index = 0; index < ids.size(); ++index) {
    const auto seat = std::ranges::find(_seats, ids[index], &Seat::id);
    if (seat == _seats.end())
      newcomers.push_back(index);
    else
      seat->index = index;
  }
  // Newcomers wait until the known entries are found, or one could take the seat of an entry
  // further down the list.
  for (const size_t index : newcomers) sitDown(ids[index], index);
}

void Seats::sitDown(const std::string& id, size_t index) {
  if (count() < _most) return _seats.push_back({id, index});
  const auto free = std::ranges::find_if_not(_seats, [](const Seat& seat) { return seat.index.has_value(); });
  if (free != _seats.end()) *free = {id, index};
}
