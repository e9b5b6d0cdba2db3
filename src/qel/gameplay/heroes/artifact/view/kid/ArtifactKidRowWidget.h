#pragma once

#include <map>

#include "qel/assets/widgets/BaseWidget.h"

class ArtifactKid;
class ArtifactKidCardWidget;
class LuaTableView;

// Kid cards in a row that scrolls, one of them chosen, and after them seats without a kid.
class ArtifactKidRowWidget : public BaseWidget {
 public:
  struct Options {
    Callback<void(const std::string& kidUid)> onChoose;
  };
  struct Seat {
    enum Kind { kFree, kLocked, kForSale } kind = kFree;
    std::string text;
    int64_t diamonds = 0;
    Callback<void()> onClick;
  };
  ArtifactKidRowWidget(Node* node, Options options);
  ~ArtifactKidRowWidget() override;

  // Shows these kids and seats. The chosen kid stays chosen if it is among them; otherwise the first one is chosen.
  void refresh(std::vector<Ref<ArtifactKid>> kids, std::vector<Seat> seats, bool keepsOffset);
  // Returns null if the row has no kid.
  ArtifactKid* getChosen() const;

 protected:
  void userInject() override;

 private:
  void fillCell(Node* cell, int index);
  void showSeat(Node* place, const Seat& seat);
  void choose(const std::string& kidUid);

  Options _options;
  LuaTableView* _table = nullptr;
  std::vector<Ref<ArtifactKid>> _kids;
  std::vector<Seat> _seats;
  std::string _chosenUid;
  // The cards by the table's cells that hold them.
  std::map<Node*, ArtifactKidCardWidget*> _cards;
};
