#pragma once

#include <map>
#include <string>
#include <vector>

#include "qel/gameplay/player/bag/model/Item.h"

struct BagEntry {
  Ref<Item> item;
  int64_t count = 0;
};

// What the player holds, by entry id; as a rule that is the item's id. Every item is also known by its entry
// id to the `RemoteObjectRegistry`.
class Bag : public Object {
 public:
  using Entries = std::map<std::string, BagEntry, std::less<>>;

  // {`items`: entry id to {`count`, `tag`, `acquireTime`} or "$nil"}. After the first time, what comes or
  // grows is new.
  void synchronize(const Value& bagData);
  // Record id to a count, or to {`value`}.
  void synTimeRecords(const Value& records);

  const Entries& getEntries() const { return _entries; }
  // Nothing when there is none.
  const BagEntry* getEntryById(std::string_view entryId) const;
  int64_t getCount(std::string_view entryId) const;
  void removeItem(std::string_view entryId);
  void cleanEntriesNewFlag();
  bool hasNew() const;

  // How often something was done in its period.
  int64_t getTimeRecordById(std::string_view id) const;

  // Hears when an important item was spent: {`reportType`, `type`}.
  void setBagReporter(Callback<void(const Value&)> reporter) { _reporter = std::move(reporter); }

 private:
  void syncItem(const std::string& id, const Value& data);

  Entries _entries;
  std::map<std::string, int64_t, std::less<>> _timeRecords;
  bool _isFilled = false;
  Callback<void(const Value&)> _reporter;
};
