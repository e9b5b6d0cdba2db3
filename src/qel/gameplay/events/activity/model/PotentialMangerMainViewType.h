#pragma once

// The tabs of the capsule machine: equipment, signets, and the event of the potential treasure.
enum class PotentialMangerMainViewType { kEquipStage = 1, kSignetDraw, kPotentialStage };
