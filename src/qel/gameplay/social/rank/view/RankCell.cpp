/*
 * Fills a leaderboard row from its record. `refreshView` leads: it draws the place, switches
 * between the owner's part and the text for an empty row, then asks `showOwner` for the holder and
 * `getColumns` for four texts. Subclasses replace these two and leave the rest to the base.
 * `createView` must run first for kinds whose layout has parts that are filled later. Casts to a
 * reference throw `std::bad_cast` if the record isn't of the class that the cell expects, so both
 * must be paired correctly in the configuration.
 */
#include "qel/gameplay/social/rank/view/RankCell.h"

#include "engine/widgets/Layouts.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/icons/IconWidget.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/social/rank/model/RankConfig.h"
#include "qel/gameplay/social/rank/model/RankRecord.h"
#include "qel/utils/ShortNumber.h"
#include "qel/utils/ShownDate.h"

void NewBaseRankCell::createView() {
  // Clears the parts first, so that a second call doesn't stack a second copy.
  child("owner.own_parts")->removeAllChildren();
  if (_resFile.empty()) return;
  Ref<Node> parts = Layouts::load(_resFile);
  // The name matters: the paths "owner.own_parts.cell.details" and "owner.own_parts.cell.hero"
  // lead through it.
  parts->setName("cell");
  child("owner.own_parts")->addChild(parts);
}

void NewBaseRankCell::refreshView(const BaseRankRecord* record, const Value&, bool isSelf, bool isOwnRow,
                                  int64_t place) {
  // An own row without a rank passes -1, and a missing record with `place` 0 passes 0; `showPlace`
  // writes both as not ranked.
  showPlace(place == 0 && record ? record->getRank() : place, isSelf || isOwnRow);
  child("owner")->setVisible(record != nullptr);
  child("txt_empty")->setVisible(record == nullptr);
  setText("txt_empty", Strings::get(isOwnRow ? "Rank_NotRanked" : "Rank_Vacant"));
  if (!record) return;
  showOwner(*record);
  const Columns columns = getColumns(*record);
  // Writes all four texts. A cell that returns only two leaves the others empty, which wipes what
  // an earlier record showed there.
  for (size_t i = 0; i < columns.size(); ++i) setText(StringFormat("owner.txt_{}", i + 1), columns[i]);
  if (Node* details = getView()->child("owner.own_parts.cell.details")) details->setVisible(columns[2].empty());
}

void NewBaseRankCell::showPlace(int64_t place, bool isSelf) {
  // Places 1 to 3 have a style, at index 0 to 2. For any other place, 0 and -1 included, it is
  // null.
  const RankImgStyle* style = place >= 1 && place <= std::ssize(kRankImgConfig) ? &kRankImgConfig[place - 1] : nullptr;
  _ground = isSelf ? "bg_rank_row_own.png" : style ? style->bg : "bg_rank_row_plain.png";
  // Only a styled row that isn't the player's own changes its picture when pressed. The others use
  // the same picture for both states.
  _pressedGround = style && !isSelf ? style->selectbg : _ground;
  // Must follow the two assignments above, since it draws from them.
  setPressed(false);
  auto* medal = child<Image>("medal");
  medal->setVisible(style != nullptr);
  if (style) {
    medal->setPicture(style->rankImg);
    medal->setPosition(medal->getPosition().x, style->rankImgPosY);
  }
  auto* label = child<Text>("txt_rank");
  label->setString(style ? "" : place > 0 ? std::to_string(place) : Strings::get("RankList_NotRanked"));
  autoRankLabelSize(label, place);
}

void NewBaseRankCell::setPressed(bool isPressed) {
  child<Image>("frame")->setPicture(isPressed ? _pressedGround : _ground);
}

void NewBaseRankCell::autoRankLabelSize(Text* label, int64_t rank) {
  // Place 99 gets size 32, 100 gets 26 and 1000 gets 20. The -1 of an unranked player also gets
  // 32.
  label->setFontSize(rank < 100 ? 32 : rank < 1000 ? 26 : 20);
}

NewBaseRankCell::Columns NewBaseRankCell::getColumns(const BaseRankRecord& record) const {
  return {record.getUnionName().empty() ? Strings::get("Rank_NoClub") : record.getUnionName(),
          FormatNumberToKMB(record.getValue())};
}

void NewBaseRankCell::showOwner(const BaseRankRecord& record) {
  child("owner.head")->removeAllChildren();
  child("owner.head")
      ->addChild(IconFactory::createPlayerIcon(
          Value::map({{"id", record.getHeadId()}, {"frameId", record.getHeadFrameId()}})));
  setText("owner.txt_name", record.getNickName());
  setText("owner.txt_level", Strings::get("Home_Level", {{"level", record.getLevel()}}));
}

NewBaseRankCell::Columns CombatRankCell::getColumns(const BaseRankRecord& record) const {
  Columns columns = NewBaseRankCell::getColumns(record);
  // The number of heroes goes into the fourth column. The third stays empty, so the sign for
  // details remains visible.
  columns[3] = std::to_string(dynamic_cast<const CombatRankRecord&>(record).getHeroSum());
  return columns;
}

NewBaseRankCell::Columns SchoolStrongestRankCell::getColumns(const BaseRankRecord& record) const {
  Columns columns = NewBaseRankCell::getColumns(record);
  columns[3] = std::to_string(dynamic_cast<const SchoolRankRecord&>(record).getHeroSum());
  return columns;
}

NewBaseRankCell::Columns HeroCombatCell::getColumns(const BaseRankRecord& record) const {
  return {"", FormatNumberToKMB(dynamic_cast<const HeroCombatRecord&>(record).getHeroCombat().value_or(0))};
}

void HeroCombatCell::showOwner(const BaseRankRecord& record) {
  NewBaseRankCell::showOwner(record);
  // Needs a layout with a node `hero`, which the one configured for `kHeroCombat` has to provide.
  // It is emptied even if the new record has no hero, so that the former one doesn't stay.
  Node* place = child("owner.own_parts.cell.hero");
  place->removeAllChildren();
  if (const Value& hero = dynamic_cast<const HeroCombatRecord&>(record).getHeroInfo())
    place->addChild(IconFactory::createTeamHeroIcon(hero));
}

NewBaseRankCell::Columns ArenaRankCell::getColumns(const BaseRankRecord& record) const {
  // Takes only the club from the base's columns and puts the combat power where the base has the
  // value.
  return {NewBaseRankCell::getColumns(record)[0], FormatNumberToKMB(record.getCombat())};
}

NewBaseRankCell::Columns ClubRankCell::getColumns(const BaseRankRecord& record) const {
  const auto& club = dynamic_cast<const ClubRankRecord&>(record);
  // 17 members of at most 30 give "17/30"; without a known maximum it is just "17". The text is
  // never empty, so `refreshView` hides the sign for details.
  const std::string members = club.getMaxNum() > 0 ? StringFormat("{}/{}", club.getOwnerNum(), club.getMaxNum())
                                                   : std::to_string(club.getOwnerNum());
  return {club.getPresidentName(), FormatNumberToKMB(club.getCombat()), members};
}

// Doesn't call the base, since emblem, name and level here are the club's and not a player's.
void ClubRankCell::showOwner(const BaseRankRecord& record) {
  const auto& club = dynamic_cast<const ClubRankRecord&>(record);
  child("owner.head")->removeAllChildren();
  const Ref<Node> emblem = IconFactory::createClubIcon(club.getClubIcon());
  // Brings emblems of any size to a height of 92: one that is 184 high is scaled by 0.5.
  emblem->setScale(92 / emblem->getHeight());
  child("owner.head")->addChild(emblem);
  setText("owner.txt_name", club.getClubName());
  setText("owner.txt_level", Strings::get("Home_Level", {{"level", club.getClubLevel()}}));
}

NewBaseRankCell::Columns HeritageRankCell::getColumns(const BaseRankRecord& record) const {
  const auto& row = dynamic_cast<const HeritageRecord&>(record);
  return {std::to_string(row.getTotalNumber()), FormatNumberToKMB(row.getTotalValue())};
}

NewBaseRankCell::Columns ZyvFightRankCell::getColumns(const BaseRankRecord& record) const {
  const auto& row = dynamic_cast<const ZyvFightRankRecord&>(record);
  return {FormatNumberToKMB(row.getScore()), std::to_string(row.getWinCount())};
}

NewBaseRankCell::Columns MythTotalScoreRankCell::getColumns(const BaseRankRecord& record) const {
  const auto& row = dynamic_cast<const MythTotalScoreRankRecord&>(record);
  return {std::to_string(row.getKill()), std::to_string(row.getFloor())};
}

NewBaseRankCell::Columns MythScoreRankCell::getColumns(const BaseRankRecord& record) const {
  const auto& row = dynamic_cast<const MythScoreRankRecord&>(record);
  return {std::to_string(row.getFloor()), std::to_string(row.getHardLevel())};
}

NewBaseRankCell::Columns MythHonourRankCell::getColumns(const BaseRankRecord& record) const {
  const auto& row = dynamic_cast<const MythHonourRankRecord&>(record);
  // The first column holds a date instead of a club, made from the record's time stamp.
  return {describeDate(static_cast<int64_t>(row.getTs())), FormatNumberToKMB(row.getDpLine())};
}
