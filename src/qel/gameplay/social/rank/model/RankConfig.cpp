/*
 * Builds the fixed table from a leaderboard's number to the class of its rows and the look of its
 * tab. Small helpers fill in what related tabs share, and the map calls them or lists the values
 * directly. `RankModel::findConfig` looks here after its own replacements, `RankList` then makes
 * its rows with `RankRecordClass`, and the screen takes titles, tab name and column shifts from
 * the same entry. The class of the rows and that of the cells must fit together, since many cells
 * cast the record to one particular class.
 */
#include "qel/gameplay/social/rank/model/RankConfig.h"

#include "qel/gameplay/social/rank/model/RankRecord.h"
#include "qel/gameplay/social/rank/view/MiniGameRankCell.h"
#include "qel/gameplay/social/rank/view/RankCell.h"

namespace {

// A `RankConfig` keeps only views of its texts, so whatever is passed in must live as long as the
// table. Literals and these constants do.
constexpr std::string_view kPlainCell = "asset/ui/RankCell.csb";
constexpr std::string_view kCombatTitle = "Rank_Combat", kDetailsTitle = "Rank_Details";
// Used as `offset2`, so it moves the second column by 50 and leaves the first where it is.
constexpr Vec2 kValueShift{50, 0};

// Returns a tab of the common look: two columns with values, and a third with the sign that a tap on the row shows
// details.
template <class Record, class Cell>
RankConfig plainTab(std::string_view unlockId, std::string_view title1, std::string_view title2,
                    std::string_view tabText = {}, Vec2 offset2 = {}) {
  // The values go by position and must follow the order of the members in `RankConfig`. Most are
  // string views, so two swapped ones would still compile. The first `{}` is `topText4`, which
  // leaves the fourth title blank, and the second is `offset1`, which leaves the first column
  // unmoved.
  return {makeRankRecord<Record>,
          makeRankCell<Cell>,
          kPlainCell,
          unlockId,
          title1,
          title2,
          kDetailsTitle,
          {},
          tabText,
          {},
          offset2};
}

// The tabs made here differ in layout, unlock id and shift: `kClub` moves its second column by 50,
// `kClubSub` doesn't, and `kClubHall` has a layout of its own and an empty unlock id.
template <class Cell>
RankConfig clubTab(std::string_view resFile, std::string_view unlockId, Vec2 offset2 = {}) {
  // The record class is fixed because `ClubRankCell` casts each record to `ClubRankRecord`. The
  // third title isn't the one for details, since that cell fills the third column with the number
  // of members.
  return {makeRankRecord<ClubRankRecord>,
          makeRankCell<Cell>,
          resFile,
          unlockId,
          "Rank_Text11",
          kCombatTitle,
          "Rank_Text15",
          {},
          "Rank_Text12",
          {},
          offset2};
}

// Members that aren't named here keep their defaults: no unlock id, no titles and no shifts. The
// empty `resFile` makes `NewBaseRankCell::createView` add no further parts.
RankConfig schoolTab(std::string_view tabText) {
  return {.RankRecordClass = makeRankRecord<SchoolRankRecord>,
          .RankCellClass = makeRankCell<SchoolStrongestRankCell>,
          .tabText = tabText};
}

// The four tabs made here differ in their name alone. They share record class, titles and shift
// with `kAdventureStars`, which has an empty unlock id instead.
RankConfig schoolAdventureTab(std::string_view tabText) {
  return plainTab<AdventureStarRankRecord, SchoolAdventureStarRankCell>("StageAD_School_Unlock", "Rank_Text6",
                                                                        "Adventure_Title_6", tabText, kValueShift);
}

}  // namespace

// Entries from `kTower` on set only the class of the rows, so their `RankCellClass` is null and
// must not be called. `kHeritage` has a cell but neither layout nor titles. The map is filled at
// program start, so initializers of globals in other source files must not read it.
const std::map<int, RankConfig> kRankConfig = {
    {RankType::kCombat,
     {makeRankRecord<CombatRankRecord>, makeRankCell<CombatRankCell>, "asset/ui/CombatRankCell.csb", "Rank_BattleForce",
      "Club_Title", kCombatTitle, kDetailsTitle, "Rank_Text_HeroNum", "Rank_Text8"}},
    {RankType::kBlockStar, plainTab<BlockStarRankRecord, BlockStarRankCell>("Rank_Stage", "Rank_Text6", "Rank_Text10",
                                                                            "Unlock_Rank_Stage", kValueShift)},
    {RankType::kHeroCombat,
     {makeRankRecord<HeroCombatRecord>,
      makeRankCell<HeroCombatCell>,
      "asset/ui/HeroRankCell.csb",
      "Rank_Hero",
      "Unlock_Hero_Entrance",
      kCombatTitle,
      kDetailsTitle,
      {},
      "Unlock_Hero_Stage"}},
    {RankType::kArena,
     {makeRankRecord<ArenaRankRecord>,
      makeRankCell<ArenaRankCell>,
      "asset/ui/ArenaRankCell.csb",
      "Arena_System",
      "Rank_Text6",
      kCombatTitle,
      kDetailsTitle,
      {},
      "Rank_Text8"}},
    {RankType::kHeritage, {makeRankRecord<HeritageRecord>, makeRankCell<HeritageRankCell>}},
    {RankType::kZyvFight, plainTab<ZyvFightRankRecord, ZyvFightRankCell>("Rank_Zyv", "ZyvFight_Text46", "Rank_Wins",
                                                                         "CM_Zyv_Name", kValueShift)},
    {RankType::kClub, clubTab<ClubRankCell>(kPlainCell, "Rank_Club", kValueShift)},
    {RankType::kClubSub, clubTab<ClubRankCell>(kPlainCell, "Rank_Club")},
    {RankType::kClubHall, clubTab<ClubHallRankCell>("asset/ui/ClubRankCell.csb", {})},
    {RankType::kMiniGame,
     {makeRankRecord<MiniGameRankRecord>, makeRankCell<MiniGameRankCell>, "asset/ui/minigameRankCell.csb"}},
    {RankType::kMythTotalScore,
     plainTab<MythTotalScoreRankRecord, MythTotalScoreRankCell>({}, "MythRank_Text01", "MythRank_Text02")},
    {RankType::kMythScore, plainTab<MythScoreRankRecord, MythScoreRankCell>({}, "Rank_Text22", "Rank_Text32")},
    {RankType::kMythDp,
     plainTab<MythDpRankRecord, MythDpRankCell>("Rank_Myth", "Rank_Text6", "Rank_Text21", "RANK_MYTH_TAB_TITLE")},
    {RankType::kMythHonour,
     plainTab<MythHonourRankRecord, MythHonourRankCell>({}, "MythRank_Text03", "MythRank_Text04")},
    {RankType::kAdventureStars, plainTab<AdventureStarRankRecord, AdventureStarRankCell>(
                                    {}, "Rank_Text6", "Adventure_Title_6", "UniversityKing_Page1", kValueShift)},
    {RankType::kHonour,
     plainTab<HonourRankRecord, HonourRankCell>("CollectionRoom", "Rank_Text6", "CollectionRoom_HonorPoint",
                                                "CollectionRoom_HonorPoint", kValueShift)},
    {RankType::kSchoolNanHai, schoolTab("H005_School")},
    {RankType::kSchoolBeiQing, schoolTab("H003_School")},
    {RankType::kSchoolDongFang, schoolTab("H004_School")},
    {RankType::kSchoolXiJing, schoolTab("H006_School")},
    {RankType::kAdSchoolNanHai, schoolAdventureTab("Patrol_Label1")},
    {RankType::kAdSchoolBeiQing, schoolAdventureTab("Patrol_Label2")},
    {RankType::kAdSchoolXiJing, schoolAdventureTab("Patrol_Label3")},
    {RankType::kAdSchoolDongFang, schoolAdventureTab("Patrol_Label4")},

    {RankType::kTower, {makeRankRecord<TowerScoreRecord>}},
    {RankType::kGold, {makeRankRecord<SpStageRankRecord>}},
    {RankType::kExp, {makeRankRecord<SpStageRankRecord>}},
    {RankType::kFood, {makeRankRecord<SpStageRankRecord>}},
    {RankType::kStagePoint, {makeRankRecord<StagePointRankRecord>}},
    {RankType::kBattleGuess, {makeRankRecord<BattleGuessRankRecord>}},
    {RankType::kHero, {makeRankRecord<HeroRecord>}},
    {RankType::DIAMOND_CONSUME, {makeRankRecord<DiamondRankRecord>}},
    {RankType::HERO_STAR, {makeRankRecord<HeroStarRankRecord>}},
    {RankType::NORMAL_STAGE, {makeRankRecord<NormalSageRankRecord>}},
    {RankType::FLOWER_CLOSE, {makeRankRecord<FlowerRankRecord>}},
    {RankType::kBeautyPageantFans, {makeRankRecord<BeautyPageantFansRecord>}},
    {RankType::kBeautyPageantClubBuff, {makeRankRecord<BeautyPageantClubBuff>}},
    {RankType::kActivityStage, {makeRankRecord<ActivitySageRankRecord>}},
    {RankType::kLimitRecruit, {makeRankRecord<LimitRecruitRankRecord>}},
    {RankType::kActivityHeroStar, {makeRankRecord<HeroStarRankRecord>}},
    {RankType::kFriendShareAct, {makeRankRecord<FriendShareRecord>}},
    {RankType::kDeepSea, {makeRankRecord<DeepSeaSwimmingRecord>}},
    {RankType::kBeautyPageantFansPerson, {makeRankRecord<BeautyPageantFansPerson>}},
    {RankType::kBeautyPageantFansServer, {makeRankRecord<BeautyPageantFansServer>}},
    {RankType::kBeautyPageantThrone, {makeRankRecord<BeautyPageantThroneRecord>}},
};
