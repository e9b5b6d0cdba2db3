#pragma once

#include <vector>

#include "qel/gameplay/clubs/club/model/ClubPlayerRecord.h"

class ClubInviteRecord : public ClubPlayerRecord {
 public:
  void synchronize(const Value& row) override {
    ClubPlayerRecord::synchronize(row);
    _rank = row["rank"].asInt(-1);
  }
  // Returns the player's rank as the server sends it; -1 if the player isn't ranked.
  int64_t getRank() const { return _rank; }

 private:
  int64_t _rank = -1;
};

// Players whom the club may invite. The server sends them in batches.
class ClubInviteRecordList {
 public:
  void synchronize(const Value& batch) {
    _list.clear();
    for (const Value& row : batch["list"].items()) _list.push_back(readClubPlayer<ClubInviteRecord>(row));
    _totalNum = batch["total"].asInt32();
  }
  void remove(std::string_view rid) {
    std::erase_if(_list, [&](const auto& one) { return one->getRid() == rid; });
  }

  const std::vector<Ref<ClubInviteRecord>>& getList() const { return _list; }
  int getRecordCount() const { return static_cast<int>(_list.size()); }
  // Returns how many players the club could invite in all when the present batch arrived.
  int getInvitationTotalNum() const { return _totalNum; }

 private:
  std::vector<Ref<ClubInviteRecord>> _list;
  int _totalNum = 0;
};
