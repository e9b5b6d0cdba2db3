#pragma once

#include <array>

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/social/rank/model/BaseRankRecord.h"

class Text;

// Draws one row of a leaderboard into a copy of "asset/ui/rank/row". Its subclasses say what the columns hold.
class NewBaseRankCell : public BaseWidget {
 public:
  // The texts under the titles `topText1` to `topText4`. If the third is empty, the sign that a tap shows details
  // stands there.
  using Columns = std::array<std::string, 4>;

  // `resFile` is a layout with further parts for this kind of row; "" if there are none.
  NewBaseRankCell(std::string_view resFile, Node* node) : BaseWidget(node), _resFile(resFile) {}

  void createView();
  // Fills the row; null shows it as empty. `isOwnRow` is for the player's row above the list. If `place` is 0, the
  // record's place is shown.
  void refreshView(const BaseRankRecord* record, const Value& unused, bool isSelf, bool isOwnRow, int64_t place = 0);
  using BaseWidget::refreshView;
  void setPressed(bool isPressed);

  // Long numbers get smaller letters.
  static void autoRankLabelSize(Text* label, int64_t rank);

 protected:
  // Returns the texts of the columns: here the club and the value.
  virtual Columns getColumns(const BaseRankRecord& record) const;
  // Shows who holds the place: here the player's head, name and level.
  virtual void showOwner(const BaseRankRecord& record);

 private:
  void showPlace(int64_t place, bool isSelf);

  std::string _resFile;
  std::string_view _ground, _pressedGround;
};

// Shows the club, the value and the number of heroes.
class CombatRankCell : public NewBaseRankCell {
 public:
  using NewBaseRankCell::NewBaseRankCell;

 protected:
  Columns getColumns(const BaseRankRecord& record) const override;
};

class SchoolStrongestRankCell : public NewBaseRankCell {
 public:
  using NewBaseRankCell::NewBaseRankCell;

 protected:
  Columns getColumns(const BaseRankRecord& record) const override;
};

// Shows the hero in place of the club.
class HeroCombatCell : public NewBaseRankCell {
 public:
  using NewBaseRankCell::NewBaseRankCell;

 protected:
  Columns getColumns(const BaseRankRecord& record) const override;
  void showOwner(const BaseRankRecord& record) override;
};

// Shows the combat power, since players don't rank in the arena by a value.
class ArenaRankCell : public NewBaseRankCell {
 public:
  using NewBaseRankCell::NewBaseRankCell;

 protected:
  Columns getColumns(const BaseRankRecord& record) const override;
};

class ClubRankCell : public NewBaseRankCell {
 public:
  using NewBaseRankCell::NewBaseRankCell;

 protected:
  Columns getColumns(const BaseRankRecord& record) const override;
  void showOwner(const BaseRankRecord& record) override;
};

// Shows a number of the row in place of the club.
class HeritageRankCell : public NewBaseRankCell {
 public:
  using NewBaseRankCell::NewBaseRankCell;

 protected:
  Columns getColumns(const BaseRankRecord& record) const override;
};

class ZyvFightRankCell : public NewBaseRankCell {
 public:
  using NewBaseRankCell::NewBaseRankCell;

 protected:
  Columns getColumns(const BaseRankRecord& record) const override;
};

class MythTotalScoreRankCell : public NewBaseRankCell {
 public:
  using NewBaseRankCell::NewBaseRankCell;

 protected:
  Columns getColumns(const BaseRankRecord& record) const override;
};

class MythScoreRankCell : public NewBaseRankCell {
 public:
  using NewBaseRankCell::NewBaseRankCell;

 protected:
  Columns getColumns(const BaseRankRecord& record) const override;
};

class MythHonourRankCell : public NewBaseRankCell {
 public:
  using NewBaseRankCell::NewBaseRankCell;

 protected:
  Columns getColumns(const BaseRankRecord& record) const override;
};

// These kinds of rows show nothing that their base doesn't.
using AdventureStarRankCell = NewBaseRankCell;
using BlockStarRankCell = NewBaseRankCell;
using ClubHallRankCell = ClubRankCell;
using HonourRankCell = NewBaseRankCell;
using MythDpRankCell = NewBaseRankCell;
using SchoolAdventureStarRankCell = NewBaseRankCell;
