#pragma once

#include "engine/widgets/Widgets.h"
#include "qel/gameplay/contests/tournament/controller/ZyvFightSystem.h"
#include "vosk/ViewPart.h"

// The pieces that the tournament's screens share.
namespace ZyvParts {

inline constexpr const char* kFristInfoView = "ZyvFristPlayInfoView";
inline constexpr const char* kFinalInfoView = "ZyvFinalPlayInfoView";

void tell(ViewPart& screen, std::string_view textId);
// A text with markup, in the middle of the place and no wider than it.
void writeCentred(Node* place, std::string_view textId, Value parameters = Value::map());

// On a "hero_slot": a hero entry, or the empty place.
void showHero(Node* slot, const Value& entry);
// The same for what `IconFactory::createHeroIcon` takes, or nothing.
void showHeroIcon(Node* slot, const Value& icon);
// The model that a hero entry fights in; empty when there is none.
std::string getModelId(const Value& entry);
// On a "mark": 1 won, 0 lost, -1 nothing.
void showMark(Node* mark, int result);
// The same match as the other side sees it.
inline int opposite(int result) { return result < 0 ? result : 1 - result; }
void showHead(Node* place, const ZyvFightPlayer& player);
// Of a place from 1 to 3, instead of what was there.
void showMedal(Node* place, int rank, float scale = 1);
// "7 won, 3 lost"
std::string describeRecord(int wins, int losses);

// The heat of the reports is the one on show, too, once that has begun.
enum class Heat { kReported, kOnShow };
// Fetches him, and opens one of the two popups.
void openPlayerInfo(ViewPart& screen, ZyvFightSystem& system, const std::string& rid, const char* viewName,
                    Heat heat = Heat::kReported);
inline const char* getInfoViewOf(int round) {
  return round > ZyvFight::kFristMatchMaxRound ? kFinalInfoView : kFristInfoView;
}

// What a "match_row" shows. A button without an action is hidden.
struct MatchRow {
  struct Side {
    // Without a rid: not known yet.
    ZyvFightPlayer player;
    Value heroes;
    int result = -1;
  };

  int round = 1;
  Side left, right;
  bool showsThreeHeroes = false, isBoxTaken = false;
  const char* infoView = kFristInfoView;
  Heat heat = Heat::kReported;
  Callback<void()> onReplay, onBox, onGrow;
  Callback<void(Node* button)> onShare;
};
// The player's own match of that round, without actions.
MatchRow describeOwnMatch(const ZyvFightSystem& system, const ZyvFight& heat, int round);
void fillMatchRow(ViewPart& screen, ZyvFightSystem& system, Node* row, const MatchRow& match);

}  // namespace ZyvParts
