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

// Those who ask to join, the latest first, as far as their pages have come.
class ClubAuditRecordList {
 public:
  // The page that begins at 1 replaces all.
  void addPage(int first, const Value& page);
  void addLatest(const Value& row);
  // A rid, or "All".
  void remove(std::string_view rid);

  const std::vector<Ref<ClubAuditRecord>>& getList() const { return _list; }
  int getRecordCount() const { return static_cast<int>(_list.size()); }
  // How many the server holds.
  int getMaxCount() const { return _maxCount; }
  // Whether a further page may be asked for.
  bool getDataEnough() const { return _dataEnough; }
  static int getRequestRankCountPerTime() { return 20; }
  // When the player looked before.
  int64_t getLastQueryApplyTs() const { return _lastQueryApplyTs; }

 private:
  bool has(std::string_view rid) const;

  std::vector<Ref<ClubAuditRecord>> _list;
  int _maxCount = 0;
  bool _dataEnough = true;
  int64_t _lastQueryApplyTs = 0;
};
