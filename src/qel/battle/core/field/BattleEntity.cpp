/*
 * Casts an entity down by its type tag; the static casts need both full classes, which the header
 * merely declares.
 */
#include "qel/battle/core/field/BattleEntity.h"

#include "qel/battle/core/field/BattleFighter.h"
#include "qel/battle/core/players/BattlePlayer.h"

BattleFighter* BattleEntity::asFighter() { return _type == kFighter ? static_cast<BattleFighter*>(this) : nullptr; }

BattlePlayer* BattleEntity::asPlayer() { return _type == kPlayer ? static_cast<BattlePlayer*>(this) : nullptr; }
