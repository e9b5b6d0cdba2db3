#pragma once

#include <vector>

#include "qel/base/systems/SystemKeeper.h"
#include "qel/gameplay/shared/entries/EntryKeeper.h"

class Node;

// A way into a feature: a row of "HomeEntry", of a hub's table, or of any table with their columns (see HomeEntry.csv).
class EntryRow {
 public:
  EntryRow(Injectable& screen, Value record) : _screen(&screen), _record(std::move(record)) {}
  // By their `Order`.
  static std::vector<EntryRow> readTable(Injectable& screen, std::string_view table);

  const Value& getRecord() const { return _record; }
  std::string_view getId() const { return _record["Id"].text(); }
  std::string getName() const;
  SystemKeeper::Unlock getUnlock() const;
  EntryState getState() const;
  // All entries on show are.
  void askAgain() const;
  // Itself, or by one of its cards.
  bool leadsTo(std::string_view unlockId) const;

  // Makes the node its button, for the player and for guides.
  void bindTo(Node* button) const;
  // Goes there, or says why not. `more` is added to the row's `Data`.
  void enter(const Value& more = {}) const;

 private:
  Actor* findSystem(std::string_view column) const;
  std::vector<EntryRow> getCards() const;
  bool hasRedCard() const;
  void openView(const Value& data) const;

  WeakRef<Injectable> _screen;
  Value _record;
};
