#pragma once

#include <vector>

#include "qel/base/systems/SystemKeeper.h"
#include "qel/gameplay/shared/entries/EntryKeeper.h"

class Node;

// A way into a feature: a row of the table "HomeEntry", of a hub's table, or of any table with the same columns.
// HomeEntry.csv explains them.
class EntryRow {
 public:
  EntryRow(Injectable& screen, Value record) : _screen(&screen), _record(std::move(record)) {}
  // Returns the table's rows, sorted by their column "Order".
  static std::vector<EntryRow> readTable(Injectable& screen, std::string_view table);

  const Value& getRecord() const { return _record; }
  std::string_view getId() const { return _record["Id"].text(); }
  std::string getName() const;
  SystemKeeper::Unlock getUnlock() const;
  EntryState getState() const;
  // Makes all screens ask their entries for their state again.
  void askAgain() const;
  // True if the entry, or one of the cards behind it, opens with this feature.
  bool leadsTo(std::string_view unlockId) const;

  // Makes the node open the entry when it is tapped, and lets guides find it by the column "ClickEnv".
  void bindTo(Node* button) const;
  // Opens the feature, or tells the player why it is locked. `more` is added to the data of the column "Data".
  void enter(const Value& more = {}) const;

 private:
  Actor* findSystem(std::string_view column) const;
  std::vector<EntryRow> getCards() const;
  bool hasRedCard() const;
  void openView(const Value& data) const;

  WeakRef<Injectable> _screen;
  Value _record;
};
