#pragma once

#include <optional>
#include <string>
#include <vector>

// Keeps the entries of a list in their places while its screen is open, since the player may be about to tap one. An
// entry that goes leaves an empty seat. A new one gets a seat behind the others, or once there are `most` seats, the
// first free one; if none is free, it gets no seat.
class Seats {
 public:
  explicit Seats(size_t most = SIZE_MAX) : _most(most) {}

  // Sets the entries that are there now, each once. If there are none, all seats go.
  void take(const std::vector<std::string>& ids);

  size_t count() const { return _seats.size(); }
  // Returns which of the entries given to `take` is in that place; `std::nullopt` for an empty seat.
  std::optional<size_t> at(size_t place) const { return place < count() ? _seats[place].index : std::nullopt; }

 private:
  struct Seat {
    std::string id;
    std::optional<size_t> index;
  };
  void sitDown(const std::string& id, size_t index);

  std::vector<Seat> _seats;
  size_t _most;
};
