#pragma once

#include <vector>

#include "qel/gameplay/clubs/club/model/ClubPlayerRecord.h"

class ClubAuditRecord : public ClubPlayerRecord {
 public:
  void synchronize(const Value& row) override {
    ClubPlayerRecord::synchronize(row);
    _applyTime = row["applyTime"].asInt();
  }
  int64_t getApplyTime() const { return _applyTime; }

 private:
  int64_t _applyTime = 0;
};

// The players who ask to join the club, the latest first. Holds the pages that have arrived so far.
class ClubAuditRecordList {
 public:
  // Adds a page. The page that begins at 1 replaces the whole list.
  void addPage(int first, const Value& page);
  void addLatest(const Value& row);
  // Removes the applicant with this id, or all applicants for "All".
  void remove(std::string_view rid);

  const std::vector<Ref<ClubAuditRecord>>& getList() const { return _list; }
  int getRecordCount() const { return static_cast<int>(_list.size()); }
  // Returns how many applicants there are on the server.
  int getMaxCount() const { return _maxCount; }
  // True if the last page was full, so that there may be another one.
  bool getDataEnough() const { return _dataEnough; }
  static int getRequestRankCountPerTime() { return 20; }
  // Returns when the player looked at the applicants before this visit. Those who have applied since then are new.
  int64_t getLastQueryApplyTs() const { return _lastQueryApplyTs; }

 private:
  bool has(std::string_view rid) const;

  std::vector<Ref<ClubAuditRecord>> _list;
  int _maxCount = 0;
  bool _dataEnough = true;
  int64_t _lastQueryApplyTs = 0;
};
