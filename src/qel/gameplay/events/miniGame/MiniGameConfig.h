/*
 * Maps a game's type to the functions that make its club game and its game point from an id.
 */
#pragma once

#include <string>
#include <string_view>

#include "foundation/Ref.h"

class BasicClubGame;

// The classes that serve each `MiniGameType`.
namespace MiniGameConfig {

using MakeClubGame = Ref<BasicClubGame> (*)(const std::string& id);
using MakeGamePoint = Ref<Object> (*)(const std::string& id);

// An unknown type gets a default, never null.
MakeClubGame getClubGameModeByType(std::string_view type);
MakeGamePoint getGamePointByType(std::string_view type);

}  // namespace MiniGameConfig
