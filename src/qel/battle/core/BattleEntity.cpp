/*
 * Casts an entity down by its type tag, without RTTI; other types give null, so check the result.
 */
#include "qel/battle/core/BattleEntity.h"

#include "qel/battle/core/BattleFighter.h"
#include "qel/battle/core/BattlePlayer.h"

BattleFighter* BattleEntity::asFighter() { return _type == kFighter ? static_cast<BattleFighter*>(this) : nullptr; }

BattlePlayer* BattleEntity::asPlayer() { return _type == kPlayer ? static_cast<BattlePlayer*>(this) : nullptr; }
