#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/shared/entries/EntryRow.h"

// The home screen's buttons, from the table "HomeEntry": each is a copy of "templates.<Place>" and stands in a line
// that begins at "place_<Place>". What the player can't see yet leaves no gap. Tests find one as "entries.bag"; those
// that guides know go by that name, "entries.hero_btn".
class HomeEntriesWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;

  void refreshView() override;
  // The first that opens with this feature; nothing when none shows.
  Node* findButton(std::string_view unlockId) const;
  void setMoreUnfolded(bool isUnfolded);

 protected:
  void userInject() override;

 private:
  struct Place;
  struct Entry {
    EntryRow row;
    Node* button;
    EntryState state;

    std::string_view getPlace() const { return row.getRecord()["Place"].text(); }
  };

  Node* makeButton(const EntryRow& row);
  // Gives how many stand there.
  int arrange(const Place& place);
  void showMore(int count);
  void refreshSoon() { _isStale = true; }

  std::vector<Entry> _entries;
  bool _isStale = false, _isMoreUnfolded = false;
};
