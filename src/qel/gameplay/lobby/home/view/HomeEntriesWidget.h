#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/shared/entries/EntryRow.h"

// The buttons of the home screen, from the table "HomeEntry". Each is a copy of "templates.<Place>", unless its column
// "Button" names a node of the layout, and stands in a line that begins at "place_<Place>". Hidden buttons leave no
// gap. Tests find a button as "entries.bag"; if guides have a name for it, that is used: "entries.hero_btn".
class HomeEntriesWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;

  void refreshView() override;
  // Returns the first visible button that leads to this feature, or null.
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
  // Places the visible buttons of a line, and returns how many there are.
  int arrange(const Place& place);
  void showMore(int count);
  void refreshSoon() { _isStale = true; }

  std::vector<Entry> _entries;
  bool _isStale = false, _isMoreUnfolded = false;
};
