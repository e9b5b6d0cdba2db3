#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "qel/battle/core/basics/Name.h"

// The attributes of a fighter that are a single number, with their names. Those with a `$` are free numbers that only
// skill scripts read; in data they stand in "custom". A script that needs a new one adds it to this list.
// clang-format off
#define BATTLE_ATTRIBUTES(X) \
  X(Atk, "atk") \
  X(Def, "def") \
  X(MaxHp, "maxHp") \
  X(Atkrate, "atkrate") \
  X(Defrate, "defrate") \
  X(Atkweaken, "atkweaken") \
  X(Defweaken, "defweaken") \
  X(Critrate, "critrate") \
  X(Uncritrate, "uncritrate") \
  X(Critstrg, "critstrg") \
  X(Blockrate, "blockrate") \
  X(Unblockrate, "unblockrate") \
  X(Blockstrg, "blockstrg") \
  X(Hurtrate, "hurtrate") \
  X(Unhurtrate, "unhurtrate") \
  X(Effectrate, "effectrate") \
  X(Uneffectrate, "uneffectrate") \
  X(Effectstrg, "effectstrg") \
  X(Absorption, "absorption") \
  X(Reflection, "reflection") \
  X(Becuredrate, "becuredrate") \
  X(Cureval, "cureval") \
  X(Rprecvrate, "rprecvrate") \
  X(Slaythreshold, "slaythreshold") \
  X(Slayfactor, "slayfactor") \
  X(Fatalthreshold, "fatalthreshold") \
  X(Fatalfactor, "fatalfactor") \
  X(Unyieldfactor, "unyieldfactor") \
  X(Hotfactor, "hotfactor") \
  X(UndeadRate, "undeadRate") \
  X(Beforedamage, "$beforedamage") \
  X(Bleedhurt, "$bleedhurt") \
  X(Bleedunhurt, "$bleedunhurt") \
  X(Burningatkhurt, "$burningatkhurt") \
  X(Burningheal, "$burningheal") \
  X(Burninghurt, "$burninghurt") \
  X(Burningunhurt, "$burningunhurt") \
  X(Controlrate, "$controlrate") \
  X(Dazeduration, "$dazeduration") \
  X(Dazedurationrate, "$dazedurationrate") \
  X(Dispelrate, "$dispelrate") \
  X(H002rate, "$h002rate") \
  X(H004rate, "$h004rate") \
  X(Poisonhurt, "$poisonhurt") \
  X(Poisonunhurt, "$poisonunhurt") \
  X(Shieldcritrate, "$shieldcritrate") \
  X(Shieldhurtrate, "$shieldhurtrate") \
  X(Shieldrate, "$shieldrate") \
  X(Totaldamage, "$totaldamage") \
  X(Undazeduration, "$undazeduration") \
  X(Undazedurationrate, "$undazedurationrate")

// Attributes with one number for each kind of skill from "unique" to "card3".
#define BATTLE_SKILL_ATTRIBUTES(X) \
  X(Skillhurt, "skillhurt") \
  X(Skillunhurt, "skillunhurt") \
  X(Skillhurtval, "skillhurtval")

// Attributes that count only against opponents of one kind, with a number for each `CoTag`.
#define BATTLE_CO_ATTRIBUTES(X) \
  X(Atkrate, "co_atkrate") \
  X(Defrate, "co_defrate") \
  X(Critrate, "co_critrate") \
  X(Uncritrate, "co_uncritrate") \
  X(Critstrg, "co_critstrg") \
  X(Blockrate, "co_blockrate") \
  X(Unblockrate, "co_unblockrate") \
  X(Blockstrg, "co_blockstrg") \
  X(Hurtrate, "co_hurtrate") \
  X(Unhurtrate, "co_unhurtrate") \
  X(Effectrate, "co_effectrate") \
  X(Uneffectrate, "co_uneffectrate")

// The kinds of fighter against whom the attributes of `BATTLE_CO_ATTRIBUTES` can count: by trait, gender, row,
// speciality and school.
enum CoTag : uint8_t {
  kCoDPS,
  kCoTANK,
  kCoGANK,
  kCoMALE,
  kCoFEMALE,
  kCoFRONT,
  kCoBACK,
  kCoSOCIAL,
  kCoCULTURE,
  kCoART,
  kCoNATURE,
  kCoSECT1,
  kCoSECT8 = kCoSECT1 + 7,
  kCoTagCount,
  kNoCoTag = kCoTagCount,
};
CoTag coTagOf(Name name);  // kNoCoTag if the name is no such kind

constexpr int kKeyedSkillKinds = 5;  // unique, debut, card1 to card3

enum Attribute : uint16_t {
#define X(id, name) kAttr##id,
  BATTLE_ATTRIBUTES(X)
#undef X
  kPlainAttributeCount,
#define X(id, name) kAttr##id, kAttr##id##Last = kAttr##id + kKeyedSkillKinds - 1,
  kBeforeSkillAttributes = kPlainAttributeCount - 1,
  BATTLE_SKILL_ATTRIBUTES(X)
#undef X
  kCoAttributesBegin,
#define X(id, name) kAttrCo##id, kAttrCo##id##Last = kAttrCo##id + kCoTagCount - 1,
  kBeforeCoAttributes = kCoAttributesBegin - 1,
  BATTLE_CO_ATTRIBUTES(X)
#undef X
  kAttributeCount,
  kNoAttribute = kAttributeCount,
};
// clang-format on

// Returns the attribute with a name such as "atk", "$burninghurt", "skillhurt.card1" or "co_hurtrate.TANK", or
// kNoAttribute if there is none.
Attribute attributeOf(std::string_view name);
std::string nameOf(Attribute attribute);
