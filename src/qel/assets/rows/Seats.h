#pragma once

#include <optional>
#include <string>
#include <vector>

// Who stands in a list keeps his place while its screen is open, since the player may be about to tap there: whoever
// goes leaves an empty seat, and whoever comes takes one behind the others, or the first free one when all are taken.
class Seats {
 public:
  explicit Seats(size_t most = SIZE_MAX) : _most(most) {}

  // Those who are there now, each once.
  void take(const std::vector<std::string>& ids);

  size_t count() const { return _seats.size(); }
  // Which of those who are there sits in that place; nothing for an empty seat.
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
