/*
 * Gathers pages of applicants in one list that holds each id once, and adjusts the server's total
 * between pages.
 */
#include "qel/gameplay/clubs/club/model/ClubAuditRecordList.h"

#include <algorithm>

void ClubAuditRecordList::addPage(int first, const Value& page) {
  if (first == 1) {
    _list.clear();
    _lastQueryApplyTs = page["lastQueryApplyTs"].asInt();
  }
  // Places shift as applicants come and go, so a page can repeat someone who is listed already.
  for (const Value& row : page["list"].items())
    if (!has(row["rid"].text())) _list.push_back(readClubPlayer<ClubAuditRecord>(row));
  _maxCount = page["total"].asInt32();
  _dataEnough = std::cmp_greater_equal(page["list"].size(), getRequestRankCountPerTime());
}

void ClubAuditRecordList::addLatest(const Value& row) {
  remove(row["rid"].text());
  _list.insert(_list.begin(), readClubPlayer<ClubAuditRecord>(row));
  // `remove` has taken 1 off if the applicant was listed, so a total of 8 stays 8 for them and
  // becomes 9 for a new one.
  ++_maxCount;
}

void ClubAuditRecordList::remove(std::string_view rid) {
  const auto removed = std::erase_if(_list, [&](const auto& one) { return rid == "All" || one->getRid() == rid; });
  _maxCount = rid == "All" ? 0 : _maxCount - static_cast<int>(removed);
}

bool ClubAuditRecordList::has(std::string_view rid) const {
  return std::ranges::any_of(_list, [&](const auto& one) { return one->getRid() == rid; });
}
