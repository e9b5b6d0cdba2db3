#pragma once

#include "engine/widgets/Widgets.h"
#include "qel/gameplay/contests/tournament/controller/ZyvFightSystem.h"
#include "vosk/ViewPart.h"

// Parts that the tournament's screens share.
namespace ZyvParts {

inline constexpr const char* kFristInfoView = "ZyvFristPlayInfoView";
inline constexpr const char* kFinalInfoView = "ZyvFinalPlayInfoView";

void tell(ViewPart& screen, std::string_view textId);
// Writes a text with markup into the middle of the place. A text that is too wide shrinks to fit.
void writeCentred(Node* place, std::string_view textId, Value parameters = Value::map());

// Shows a hero on a "hero_slot", or the empty place if there is none. An `entry` is a hero as
// `ZyvFightPlayer::getCurHeros` lists them.
void showHero(Node* slot, const Value& entry);
// Like `showHero`, but `icon` holds what `IconFactory::createHeroIcon` takes, or is `Value()`.
void showHeroIcon(Node* slot, const Value& icon);
// Returns the model in which the hero of an entry fights, or "" if there is no hero.
std::string getModelId(const Value& entry);
// Shows a result on a "mark": 1 for a win, 0 for a loss. -1 shows nothing.
void showMark(Node* mark, int result);
// Returns the result of the same match for the other side.
inline int opposite(int result) { return result < 0 ? result : 1 - result; }
void showHead(Node* place, const ZyvFightPlayer& player);
// Shows the medal of a place from 1 to 3, instead of what was there.
void showMedal(Node* place, int rank, float scale = 1);
// Returns a text such as "7 won, 3 lost".
std::string describeRecord(int wins, int losses);

// The two heats that `ZyvFightSystem` holds: `getZyvFightReport` returns the reported one, `getZyvFight` the one on
// show.
enum class Heat { kReported, kOnShow };
// Requests an entrant, and shows them in the popup `viewName`, which is `kFristInfoView` or `kFinalInfoView`.
void openPlayerInfo(ViewPart& screen, ZyvFightSystem& system, const std::string& rid, const char* viewName,
                    Heat heat = Heat::kReported);
inline const char* getInfoViewOf(int round) {
  return round > ZyvFight::kFristMatchMaxRound ? kFinalInfoView : kFristInfoView;
}

// What a "match_row" shows. A button without an action is hidden.
struct MatchRow {
  struct Side {
    // A player without a rid isn't known yet.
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
// Returns the player's own match of that round, without actions.
MatchRow describeOwnMatch(const ZyvFightSystem& system, const ZyvFight& heat, int round);
void fillMatchRow(ViewPart& screen, ZyvFightSystem& system, Node* row, const MatchRow& match);

}  // namespace ZyvParts
