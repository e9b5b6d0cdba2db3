#include "qel/gameplay/heroes/heritage/model/HeritageHallList.h"

#include <algorithm>
#include <stdexcept>

#include "qel/base/config/ConfigReader.h"

HeritageHallList::HeritageHallList() {
  for (const auto& [id, config] : ConfigReader::getDataTable("HeritageHall").entries()) _halls.emplace_back(id);
}

void HeritageHallList::sync(const Value& data) {
  for (HeritageHall& hall : _halls) hall.sync(data[hall.getId()]);
}

std::vector<std::span<const HeritageHall>> HeritageHallList::getPageList() const {
  std::vector<std::span<const HeritageHall>> pages;
  for (size_t first = 0; first < _halls.size(); first += kHallsOfAPage)
    pages.push_back(std::span(_halls).subspan(first, std::min(kHallsOfAPage, _halls.size() - first)));
  return pages;
}

const HeritageHall& HeritageHallList::getHallById(std::string_view hallId) const {
  const auto found = std::ranges::find(_halls, hallId, &HeritageHall::getId);
  if (found == _halls.end()) throw std::invalid_argument("no heritage hall \"" + std::string(hallId) + '"');
  return *found;
}
