/*
 * Picks the class for a mini-game's type and returns a function that makes it from an id. Nothing
 * is created until the caller calls that function.
 */
#include "qel/gameplay/events/miniGame/MiniGameConfig.h"

#include "qel/gameplay/events/miniGame/model/clubMiniGame/BasicClubGame.h"
#include "qel/gameplay/events/miniGame/model/clubMiniGame/ClubJumpGame.h"
#include "qel/gameplay/events/miniGame/model/clubMiniGame/ClubPlaneGame.h"
#include "qel/gameplay/events/miniGame/model/gamePoint/JumpPoint.h"
#include "qel/gameplay/events/miniGame/model/gamePoint/MiniPlanePoint.h"
#include "qel/gameplay/events/miniGame/model/gamePoint/ProposalPoint.h"
#include "qel/rules/miniGame/MiniGameRules.h"

namespace {

// Gives each class a function of the same signature, so that one pointer type fits them all.
// `Ref<Made>` must convert to `Ref<Base>`.
template <class Base, class Made>
Ref<Base> makeGamePart(const std::string& id) {
  return make<Made>(id);
}

}  // namespace

MiniGameConfig::MakeClubGame MiniGameConfig::getClubGameModeByType(std::string_view type) {
  if (type == MiniGameType::kPlaneWar) return makeGamePart<BasicClubGame, ClubPlaneGame>;
  if (type == MiniGameType::kJump) return makeGamePart<BasicClubGame, ClubJumpGame>;
  // A type that is neither of the two, even an empty one, gets the basic game.
  return makeGamePart<BasicClubGame, BasicClubGame>;
}

MiniGameConfig::MakeGamePoint MiniGameConfig::getGamePointByType(std::string_view type) {
  if (type == MiniGameType::kPlaneWar) return makeGamePart<Object, MiniPlanePoint>;
  if (type == MiniGameType::kJump) return makeGamePart<Object, JumpPoint>;
  return makeGamePart<Object, ProposalPoint>;
}
